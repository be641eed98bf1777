/*
 * Joins two kinds of reviews of a place: invented ones, worked out anew from the place's id at
 * each call, and written ones, kept in Opinions. Votes and photo reports are kept there too, under
 * subjects that begin with "place", "review" or "photo". Lists use `rated`, a single place uses
 * `reviewed`, and both go through `of`, so their scores agree.
 */
import { chance } from '../../chart/geometry/chance';
import { isText, type JsonRecord } from '../../http/record';
import { refuse } from '../../http/refusal';
import type { Cloud } from '../cloud';
import { newId } from '../ids';
import type { User } from '../users';
import type { PublicPlace } from './chartPlaces';
import { Opinions } from './opinions';
import { ANCHORAGE_COMMENTS, HARBOUR_COMMENTS, PEOPLE } from './words';

interface Review extends JsonRecord {
  _id: string;
  score: number;
}

const DAY = 24 * 60 * 60_000;
/**
 * Months count from 0 here, so 4 is May.
 */
const FIRST_DAY = Date.UTC(2025, 4, 1);

/** What others wrote before anybody came here. */
const earlierReviews = ({ _id, category_id, published }: PublicPlace): Review[] => {
  // Turns the id into a number below 1,000,003. The id "ab" gives 11 * 31 + 97 = 438, then 438 *
  // 31 + 98 = 13676. The remainder at each step keeps long ids within exact integers.
  const seed = [..._id].reduce((sum, sign) => (sum * 31 + sign.charCodeAt(0)) % 1_000_003, 11);
  const comments = category_id === 'Anchoring' ? ANCHORAGE_COMMENTS : HARBOUR_COMMENTS;
  // A chance of 0.5 gives floor(2.5) = 2 reviews. Unpublished places get none.
  const count = published ? Math.floor(5 * chance(seed, 70)) : 0;
  return Array.from({ length: count }, (_, index) => {
    // Neighbouring reviews take neighbouring entries: seed 13676 starts at entry 6 of the ten
    // people and goes on to 7.
    const [user_first_name, user_last_name] = PEOPLE[(seed + index) % PEOPLE.length] ?? [];
    const { text, stars } = comments[(seed + index) % comments.length] ?? { text: '', stars: 3 };
    // Whole days after the first day: a chance of 0.5 gives 250 days.
    const time = new Date(FIRST_DAY + Math.floor(500 * chance(seed, index, 71)) * DAY).toISOString();
    return {
      _id: `${_id}-review-${index + 1}`,
      _user_id: `reviewer-${(seed + index) % PEOPLE.length}`,
      _place_id: _id,
      user_first_name,
      user_last_name,
      score: stars,
      // Some only give their stars.
      ...(chance(seed, index, 72) < 0.85 && { comment: text }),
      created_at: time,
      updated_at: time,
      links: {},
    };
  });
};

/**
 * Whole stars from 1 to 5; 4.5 and the text "4" both fail.
 */
const isScore = (value: unknown): value is number =>
  typeof value === 'number' && Number.isInteger(value) && value >= 1 && value <= 5;

/** What users write of public places, and what other users think of that. */
export class Reviews {
  private readonly opinions: Opinions;

  constructor(private readonly cloud: Cloud) {
    this.opinions = new Opinions(cloud.database);
  }

  private withVotes(review: JsonRecord): JsonRecord {
    // Addresses are looked up at reading time, so votes store only their author's id.
    const votes = this.opinions
      .about(`review ${review._id}`)
      .map(({ author, record }) => ({ ...record, user_email: this.cloud.users.byId(author)?.email }));
    return { ...review, votes };
  }

  private of(place: PublicPlace): JsonRecord[] {
    const written = this.opinions.about(`place ${place._id}`).map(({ author, record }) => {
      const user = this.cloud.users.byId(author);
      return { ...record, user_first_name: user?.first_name, user_last_name: user?.last_name, links: {} };
    });
    return [...earlierReviews(place), ...written];
  }

  /** The stars alone, for lists. */
  rated(place: PublicPlace): PublicPlace {
    const scores = this.of(place).map(({ score }) => Number(score));
    // For 5 and 4 stars the sum is 9 and the average 4.5. Without scores the average is left out,
    // as 0 / 0 would be NaN.
    const sum = scores.reduce((total, score) => total + score, 0);
    return {
      ...place,
      reviews_count: scores.length,
      ...(scores.length > 0 && { reviews_avg: sum / scores.length }),
    };
  }

  reviewed(place: PublicPlace): PublicPlace {
    return { ...this.rated(place), reviews: this.of(place).map((review) => this.withVotes(review)) };
  }

  /** Everybody has one review of a place. Stars that come without a comment leave the earlier one. */
  put(user: User, { _id }: PublicPlace, { score, comment }: JsonRecord) {
    if (!isScore(score) || (comment !== undefined && !isText(comment))) {
      refuse('VALIDATION');
    }
    const subject = `place ${_id}`;
    const now = new Date().toISOString();
    // An earlier review keeps its `_id` and `created_at`. Votes hang on that `_id`, so a new one
    // would cut them off.
    const known = this.opinions.by(user._id, subject) ?? { _id: newId(), created_at: now };
    this.opinions.put(user._id, subject, {
      ...known,
      _user_id: user._id,
      _place_id: _id,
      score,
      ...(comment !== undefined && { comment }),
      updated_at: now,
    });
  }

  remove(user: User, { _id }: PublicPlace, reviewId: string) {
    const own = this.opinions.by(user._id, `place ${_id}`);
    // A user without a review here has no `_id` to match, so that case is refused too, as are
    // invented reviews.
    if (own?._id !== reviewId) {
      refuse('ACCESS_DENIED');
    }
    this.opinions.remove(user._id, `place ${_id}`);
  }

  vote(user: User, place: PublicPlace, reviewId: string, { vote }: JsonRecord): JsonRecord {
    // Searching this place's reviews refuses ids from other places, and lets users vote on
    // invented reviews as well.
    const review = this.of(place).find(({ _id }) => _id === reviewId) ?? refuse('NOT_FOUND');
    if (vote !== 'up' && vote !== 'down') {
      refuse('VALIDATION');
    }
    this.opinions.put(user._id, `review ${reviewId}`, { vote });
    return this.withVotes(review);
  }

  /** Each user reports a photo once. */
  report(user: User, photoId: string, report: JsonRecord) {
    const subject = `photo ${photoId}`;
    // The first report stands: a second one is refused, where a second vote is stored anew.
    if (this.opinions.by(user._id, subject)) {
      refuse('VALIDATION');
    }
    this.opinions.put(user._id, subject, report);
  }
}
