export interface Photo {
  id?: string;
  /** Of a public place's photo: by this id it is reported. */
  _id?: string;
  links?: { url?: string };
  /** Who took it, where that is told. */
  user_first_name?: string;
  user_last_name?: string;
}

/** A photo of a track: in the cloud it has an id and an address, on its way there the file that was picked. */
export interface TrackImage extends Photo {
  track_id?: string;
  path?: string;
  latitude?: number;
  longitude?: number;
}

/** What a reader thinks of a review: "down" is a report of it. */
export interface ReviewVote {
  user_email?: string;
  vote: 'up' | 'down';
}

/** What a user has written about a public place. */
export interface Review {
  _id: string;
  _user_id: string;
  _place_id?: string;
  user_first_name?: string;
  user_last_name?: string;
  /** Stars, from 1 to 5. */
  score?: number;
  comment?: string;
  created_at: string;
  updated_at?: string;
  links?: { profile_href?: string };
  votes?: ReviewVote[];
}
