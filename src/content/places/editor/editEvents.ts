import { createAction } from '@reduxjs/toolkit';

// Analytics reports them; nothing else listens.

export const waypointCreationPlaceIconEdited = createAction('ANALYTICS/WC_PLACE_ICON_EDITED');
export const waypointCreationPlaceLocationEdited = createAction('ANALYTICS/WC_PLACE_LOCATION_EDITED');
