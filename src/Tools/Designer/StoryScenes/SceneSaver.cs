using System.Globalization;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Designer.Service;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>Brings the scene on the desk back to its file, or takes it out.</summary>
public sealed class SceneSaver
{
    [Inject] private readonly SceneDraft _draft = null!;
    [Inject] private readonly IslandMaker _maker = null!;

    private bool _isUnderWay;

    public void Save()
    {
        if (Begin() is not { } client) return;
        var scene = _draft.Scene;
        if (_draft.IsNew)
        {
            client.Create(scene, WhenSaved(scene), Fail); // another of that name is somebody else's
            return;
        }

        client.ReadAll(all =>
        {
            if (all.Find(known => known.Name == scene.Name) is { } known)
                client.Update(CutsceneCMSData.Of(scene, known.Id), WhenSaved(scene), Fail);
            else client.Create(scene, WhenSaved(scene), Fail);
        }, Fail);
    }

    /// <summary>Takes the scene on the desk out of its file.</summary>
    /// <param name="done">Puts another one there, unless its author has done so.</param>
    public void Delete(Action done)
    {
        if (Begin() is not { } client) return;
        var scene = _draft.Scene;
        client.ReadAll(all =>
        {
            if (all.Find(known => known.Name == scene.Name) is { } known) client.Delete(known.Id, _ => End(), Fail);
            else End();
        }, Fail);

        void End()
        {
            _isUnderWay = false;
            if (_draft.Scene == scene) done();
        }
    }

    /// <returns>None: something else is under way, or the author has been told what is missing.</returns>
    private CmsCutsceneClient? Begin()
    {
        if (_isUnderWay) return null;
        if (_maker.ScenesAddress is not { } address)
        {
            Fail("The content tools aren't there yet. Try again in a moment.");
            _maker.StartAgain(); // if they can't, it says why
            return null;
        }

        _isUnderWay = true;
        return new(address);
    }

    /// <param name="scene">Goes to its file as it is now, whatever its author writes in the meantime.</param>
    private Action<CutsceneCMSData> WhenSaved(CutsceneInfo scene)
    {
        var (name, text) = (scene.Name, SceneDraft.TextOf(scene));
        return _ =>
        {
            _isUnderWay = false;
            if (_draft.Scene != scene) return; // its author has gone on to another one
            scene.Name = name; // the file has it under this one, whatever was typed since
            _draft.NoteSaved(text);
            _draft.Remark = "Saved " + Time.LocalNow.ToString("HH:mm:ss", CultureInfo.InvariantCulture);
        };
    }

    private void Fail(string reason)
    {
        _isUnderWay = false;
        _draft.Remark = "";
        _maker.Blame(reason);
    }
}
