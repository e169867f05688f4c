/*
 * Makes up people from a seed and an index: name, country, post and a short biography, all
 * computed on demand and stored nowhere. A shuffled number picks a line of names, which stands for
 * one origin, and then a given and a family name within that line. Post and biography draw numbers
 * of their own, and the biography puts name and post together.
 */
import { listOf, mix, pick } from './random.ts';

/**
 * Splits at single spaces, so a family name of two words needs a hyphen, as in Ní-Bhriain.
 */
const words = (text: string) => text.split(' ');

/** Given and family names that go together; the combinations are made up. */
const NAMES = `
  Amara Chidi Ngozi Emeka Ifeoma Obinna Adaeze Kelechi: Okonjo Adichukwu Nwosu Eze Obiora Umeh Anyanwu Okeke Ibekwe Nnaji
  Yuki Haruto Sakura Ren Aoi Kaito Hina Sora: Takemori Hayashida Morikawa Shiraishi Kuroda Nagasawa Okabe Fujimura Arai Tsuda
  Lucía Mateo Inés Joaquín Paloma Andrés Ximena Tomás: Quintana Arroyo Beltrán Zúñiga Montiel Cárdenas Oliva Peralta Roldán Saavedra
  Freya Søren Astrid Nils Ingrid Lars Signe Åsmund: Lindqvist Halvorsen Bjerregård Nyström Sandvik Øvergaard Ekdahl Thorsen Myklebust Dahlberg
  Priya Arjun Meera Rohan Kavya Vikram Ananya Sanjay: Raghavan Deshpande Iyengar Chatterji Nambiar Kulkarni Venkataraman Bhattarai Sengupta Menon
  Zofia Marek Agnieszka Piotr Kasia Tomasz Łucja Wojtek: Zielińska Wróbel Jabłoński Sikorska Gajda Piątek Krawczyk Malinowska Duda Szewczyk
  Leila Omid Shirin Dariush Parisa Kamran Nasrin Babak: Farahani Mohajer Tavakoli Rostami Ebrahimi Shirazi Golestani Kazemi Sadeghi Parvizi
  Mei Jianwei Xiulan Haoran Lihua Zihan Yuting Bowen: Ouyang Situ Shangguan Fang Xie Luo Deng Cao Pan Qiu
  Keahi Leilani Kainoa Noelani Mana Moana Tane Hina: Kahananui Pukui Kealoha Mahoe Tamatea Rangihau Parata Whaanga Tupou Fifita
  Élodie Thibault Camille Rémi Noémie Gaëtan Solène Aurélien: Delacourt Beaumarchand Lefèvre Rousselot Vauquelin Garnier Montclair Thévenin Bouvard Astier
  Thandiwe Sipho Nomvula Lwazi Zanele Bongani Ayanda Themba: Mabuza Khumalo Ndlovu Dlamini Zwane Mthembu Nkosi Radebe Sithole Gumede
  Elif Emre Zeynep Kerem Defne Baran Selin Ozan: Karahan Yıldırım Akgün Demirel Soylu Çelikkol Tuna Özkan Aksoy Şimşek
  Maeve Cormac Siobhán Fionn Aoife Declan Niamh Rory: Gallagher Ní-Bhriain Mulcahy Devlin Tierney Keane Rafferty Lynch Considine Hanratty
  Giulia Matteo Chiara Lorenzo Ludovica Davide Sveva Niccolò: Bellandi Marchetti Corsini Zanardelli Fabbrini Tedesco Rinaldi Orsolini Baldacci Pellegrin
  Amina Youssef Salma Karim Nadia Idris Hanane Tarek: El-Mansouri Benhaddou Zerouali Bouzidi Haddad Chraibi Tazi Meziane Sabri Kettani
  Linh Minh Thu Quang Hoa Duc Ngan Khoa: Trần Phạm Đặng Bùi Võ Lương Đinh Hồ Ngô Dương
`
  .trim()
  .split('\n')
  .map((line) => line.trim().split(': ').map(words))
  .map(([given, family]) => ({ given, family }));

const INITIALS = 'ABCDEFGHJKLMNPRSTVWZ';
/**
 * Read from the first line but used for all of them, so each line needs eight given and ten family
 * names. A shorter line would put undefined into a name.
 */
const FAMILIES = NAMES[0].family.length;
/**
 * 16 lines × 10 family names × 8 given names make 1,280 combinations.
 */
const ROUND = NAMES.length * FAMILIES * NAMES[0].given.length;

/** Where the names of each line are at home. */
const ORIGINS = 'NG JP MX NO IN PL IR CN NZ FR ZA TR IE IT MA VN'.split(' ');

/**
 * 787 and 1,280 share no factor, so 1,280 indexes in a row meet each combination once, and the
 * seed just moves the start. If the lists grow, the multiplier must still share no factor with
 * ROUND.
 */
const shuffledOf = (seed: number, index: number) => (index * 787 + mix(seed)) % ROUND;

/** The country that the person's name comes from. */
export const originOf = (seed: number, index: number) => pick(ORIGINS, shuffledOf(seed, index));

/** The name of person number `index`; every 1,280 people a new middle initial comes in. */
export function nameOf(seed: number, index: number) {
  const shuffled = shuffledOf(seed, index);
  const { given, family } = NAMES[shuffled % NAMES.length];
  const rest = Math.floor(shuffled / NAMES.length);
  const first = given[Math.floor(rest / FAMILIES)];
  const last = family[rest % FAMILIES];
  const round = Math.floor(index / ROUND);
  // Indexes up to 1,279 are round 0 and have no initial; 1,280 starts with A. After the twentieth
  // letter A returns in round 21, so full names repeat from index 26,880.
  const middle = round === 0 ? '' : ` ${INITIALS[(round - 1) % INITIALS.length]}.`;
  return { first: first + middle, last, full: `${first}${middle} ${last}` };
}

const POSTS = listOf(`
  Professor; Doctoral researcher; Field ecologist; Coastal engineer; Data scientist;
  Research diver; Harbour planner; Postdoctoral fellow; Curator of charts; Fisheries adviser;
  Oceanographer; Teacher
`);

export const postOf = (seed: number, index: number) => pick(POSTS, mix(seed, index, 5));

/**
 * These follow "is a … and", so they begin with a verb and have no full stop; the entries of NOW
 * are whole sentences.
 */
const JOINED = [
  'joined the society as a student and never left the shore',
  'grew up beside a harbour and has measured water ever since',
  'divides the year between the field station and the lecture hall',
  'spent six winters on a research vessel before turning to models',
  'works with fishers, schools and town councils',
  'collects old tide tables and makes them readable for computers',
];
const NOW = [
  'This year’s project follows one grain of sand for twelve months.',
  'The current work asks who pays when a beach moves.',
  'Ask about kites: they carry the cameras.',
  'Coffee is the best way to start a conversation.',
  'A first book about quiet water appears in autumn.',
];

export function biographyOf(seed: number, index: number): string {
  const { first, last } = nameOf(seed, index);
  const number = mix(seed, index, 6);
  const post = postOf(seed, index).toLowerCase();
  // The vowel test relies on the lower case: "an oceanographer", "a teacher". The shift by eight
  // bits lets the second sentence vary apart from the first.
  return `<p>${first} ${last} is ${/^[aeiou]/.test(post) ? 'an' : 'a'} ${post} and ${pick(JOINED, number)}.</p><p>${pick(NOW, number >>> 8)}</p>`;
}
