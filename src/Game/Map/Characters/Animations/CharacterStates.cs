using BrindleCove.Game.Map.Characters.Figures;

namespace BrindleCove.Game.Map.Characters.Animations;

/// <summary>What a body can be doing. The clips of the work and custom states are put in for each occasion.</summary>
internal static class CharacterStates
{
    public const string Idle = "Idle";
    public const string Walk = "WalkStart";
    public const string Run = "RunStart";
    public const string Work = "Work";
    public const string CustomStart = "CustomStart";
    public const string Custom = "Custom";

    /// <summary>Seconds from one of them to the next.</summary>
    public const float Blend = 0.12f;

    public static StateGraph Create(Func<string, Clip?> clip, Gait gait)
    {
        var graph = new StateGraph();
        Add(Idle, clip("Idle"));
        var (walk, run) = (clip("Walk"), clip("Run"));
        Add(Walk, walk).Speed = gait.WalkClipSpeed(walk?.Length ?? 0);
        Add(Run, run).Speed = gait.RunClipSpeed(run?.Length ?? 0);
        foreach (var once in (string[])[Work, CustomStart, Custom]) Add(once, null).Then(Idle);
        return graph;

        Engine.Animation.States.State Add(string name, Clip? shown)
        {
            var state = graph.Add(name, shown);
            state.FadeIn = Blend;
            return state;
        }
    }
}
