using BrindleCove.Framework.Core.Lifecycle;

namespace BrindleCove.Game.Story.Cutscenes;

public interface ICutsceneManager : IService
{
    /// <exception cref="KeyNotFoundException">There is no such scene.</exception>
    CutsceneInfo GetCutsceneInfo(string name);
}
