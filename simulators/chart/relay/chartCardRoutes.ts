/*
 * Answers for the registration, the chart card and the download of its charts. A download is a
 * count of packets in the engine's state, with no timer here: updateState works out the progress
 * from the clock whenever a client asks. Regions without isDownloaded decide whether there is
 * anything to fetch. A download ends either with all regions marked as downloaded or with a number
 * of lost packets, which a later resume fetches.
 */
import { isText, recordBody } from '../../http/record';
import { type Call, del, get, param, post, type Route } from '../../http/routes';
import { loadedOf, paused, resumed } from '../engine/download';
import type { Engine } from '../engine/engine';
import { done, fail } from './answers';

/** The card on which the engine keeps the device's own charts. */
const CARD = 'TVR-MOBILE-01';
/** Bytes of each layer of an area. */
const LAYERS = { standard_vector: 18_400_000, satellite_images: 46_000_000, shaded_relief: 9_700_000 };
const PACKETS_FOR_REGION = 240;
const PACKETS_FOR_UPDATE = 40;
const LOST_PACKETS = 12;
/** What an area takes on the phone. */
export const REGION_SIZE = Object.values(LAYERS).reduce((sum, size) => sum + size, 0);

export const chartCardRoutes = (engine: Engine): Route[] => {
  // Throws by way of fail, so callers need not look at a result. Both the name in the path and the
  // state must fit: before a card is created and after it is deleted, its routes answer 404.
  const needsCard = (call: Call) => {
    if (param(call, 'card') !== CARD || !engine.state.hasChartCard) {
      fail(404, `There is no card ${param(call, 'card')}`);
    }
  };
  const missing = () => engine.state.regions.filter(({ isDownloaded }) => !isDownloaded);

  const { conditions } = engine;
  const canDownload = () => engine.isOnline && conditions.isMapServerReachable();

  /** All packets have come, or nearly all. */
  const endDownload = () => {
    // Each lossy end uses up one of the counter. The regions stay as they were, so those still
    // missing can be fetched by a resume.
    if (conditions.lossyDownloads > 0) {
      conditions.lossyDownloads--;
      engine.change({ download: undefined, lostPackets: LOST_PACKETS });
      return;
    }
    const regions = engine.state.regions.map((region) => ({ ...region, isDownloaded: true }));
    engine.change({ download: undefined, regions, lostPackets: 0 });
    engine.fillGaps();
  };

  /** Whether the download has ended meanwhile, or lost its server, is found out when somebody asks. */
  const updateState = () => {
    const { download } = engine.state;
    const now = Date.now();
    const loaded = download ? loadedOf(download, now, conditions.speed) : 0;
    // Only an exact match ends the download, so loadedOf must stop at the total and not run past
    // it.
    if (download && loaded === download.total) {
      endDownload();
    } else if (download) {
      engine.change({
        download: canDownload() ? resumed(download, now) : paused(download, now, conditions.speed),
      });
    }
    // Read afresh, because endDownload may just have cleared the download while the local variable
    // still holds the old one. After a lossy end the answer is 0 packets in total, 0 loaded and 12
    // failed.
    const isOver = !engine.state.download;
    return {
      update_state: {
        total_packets: isOver ? 0 : (download?.total ?? 0),
        packets_loaded: isOver ? 0 : loaded,
        packets_failed: isOver ? engine.state.lostPackets : 0,
      },
    };
  };

  // Without a connection the download is recorded but not started; the first updateState after the
  // server is back resumes it. The lost packets are cleared here, so a caller that needs their
  // number must read it before.
  const begin = (total: number) => {
    const begun = { total, loaded: 0 };
    engine.change({ download: canDownload() ? resumed(begun, Date.now()) : begun, lostPackets: 0 });
  };

  const newContent = (call: Call) => {
    needsCard(call);
    if (!conditions.isMapServerReachable()) {
      fail(502, 'The map server could not be reached');
    }
    // The sizes are those of a single area, however many are missing. If none is missing, the
    // answer is an object without update.
    const layers = Object.entries(LAYERS).map(([id, disk_storage_size]) => ({ id, disk_storage_size }));
    return done(missing().length > 0 ? { update: layers } : {});
  };

  return [
    get('/relay/device/checkregistration', () =>
      engine.state.isRegistered ? done({}) : fail(404, 'This device is not registered'),
    ),
    post('/relay/device/register', () => {
      if (engine.state.isRegistered) {
        return fail(409, 'This device is registered already');
      }
      if (!engine.isOnline) {
        return fail(503, 'The registration service could not be reached');
      }
      engine.change({ isRegistered: true });
      return done({});
    }),
    get('/relay/checkfornewcontent', () => {
      // A missing card is news in itself, as 'create'. With a card there is news only while some
      // region is not downloaded.
      const whats_new = engine.state.hasChartCard ? 'update' : 'create';
      const isNews = !engine.state.hasChartCard || missing().length > 0;
      return done({ new_content_available: isNews ? [{ sku_code: CARD, whats_new }] : [] });
    }),
    post('/relay/offline/sd', async ({ request }) => {
      const { bundle } = await recordBody(request);
      if (bundle !== CARD) {
        return fail(404, 'There is no such card');
      }
      engine.change({ hasChartCard: true });
      return done({ bundle });
    }),
    del('/relay/offline/sd/:card', (call) => {
      needsCard(call);
      // The regions go with their card, and so does a running download. The counter regionsMade is
      // not reset, so regions made later do not get the old ids again.
      engine.change({ hasChartCard: false, regions: [], download: undefined });
      return done({});
    }),
    get('/relay/offline/sd/:card/update_state', (call) => {
      needsCard(call);
      return done(updateState());
    }),
    get('/relay/offline/sd/:card/newcontentinfo', newContent),
    get('/relay/result/offline/sd/newcontentinfo/:card', newContent),
    get('/relay/offline/sd/:card', (call) => {
      needsCard(call);
      return done({ bundle: CARD, ...updateState() });
    }),
    post('/relay/offline/sd/:card/update', async (call) => {
      needsCard(call);
      const { update, command } = await recordBody(call.request);
      // Read after the body has come, since other requests can change the state during that wait.
      const { download, lostPackets } = engine.state;
      const now = Date.now();
      if (command === 'pause') {
        // isHeld marks a pause that was asked for, as opposed to a lost connection. If nothing is
        // being downloaded, the value stays undefined and the pause still counts as done.
        engine.change({ download: download && { ...paused(download, now, conditions.speed), isHeld: true } });
      } else if (command === 'resume' && download) {
        const wanted = { ...download, isHeld: false };
        engine.change({ download: canDownload() ? resumed(wanted, now) : wanted });
      } else if (command === 'resume') {
        // Lost packets come first: 12 after a lossy download. Otherwise each missing region counts
        // 240, so two make 480. If no region is missing, nothing begins.
        if (missing().length > 0) begin(lostPackets || missing().length * PACKETS_FOR_REGION);
      } else if (Array.isArray(update) && update.every(isText)) {
        // One area takes 74,100,000 bytes, so two missing ones need 148,200,000.
        if (missing().length * REGION_SIZE > conditions.space) {
          return fail(406, 'There is no space left for charts');
        }
        // If nothing is missing, the product is 0 and the 40 packets of a mere update take its
        // place.
        begin(missing().length * PACKETS_FOR_REGION || PACKETS_FOR_UPDATE);
      } else {
        return fail(400, 'The update names neither layers nor a command');
      }
      return done();
    }),
  ];
};
