namespace BrindleCove.ContentTools.Sounds.Music;

/// <param name="Beat">Where it stands in the score, before swing and the player's small freedoms.</param>
/// <param name="Late">Seconds after the beat, as for the strings of a strummed chord.</param>
public readonly record struct Note(Part Part, double Beat, double Beats, int Pitch, double Force, double Late = 0);
