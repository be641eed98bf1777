export interface Photo {
  id?: string;
  links?: { url?: string };
}

/** A photo of a track: in the cloud it has an id and an address, on its way there the file that was picked. */
export interface TrackImage extends Photo {
  track_id?: string;
  path?: string;
  latitude?: number;
  longitude?: number;
}

/** What a user has written about a public place. */
export interface Review {
  _id: string;
  _user_id: string;
  created_at: string;
}
