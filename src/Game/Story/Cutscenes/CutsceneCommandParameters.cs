using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>What a command of a scene is told, by the words of <see cref="StepKey"/>.</summary>
public sealed class CutsceneCommandParameters : KeyValueParameters
{
    public static new CutsceneCommandParameters Of(params (string Key, object Value)[] values) => Of<CutsceneCommandParameters>(values);
}
