namespace BrindleCove.Engine.Animation.States;

/// <summary>A state being played.</summary>
/// <param name="Name">The name of the state, "" before the first one is entered.</param>
/// <param name="Clip">The name of its clip, "" without one.</param>
/// <param name="NormalizedTime">1 is the end of the clip; looping ones run on above it.</param>
/// <param name="Length">Seconds it takes; 0 without a clip, or at speed 0.</param>
/// <param name="Loops">Whether the clip starts again at its end.</param>
public readonly record struct StateInfo(string Name, string Clip, float NormalizedTime, float Length, bool Loops);
