using System.Globalization;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Designer.Service;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>Brings the scene on the desk back to its file.</summary>
public sealed class SceneSaver
{
    [Inject] private readonly SceneDraft _draft = null!;
    [Inject] private readonly IslandMaker _maker = null!;

    private bool _isUnderWay;

    public void Save()
    {
        if (_isUnderWay) return;
        if (_maker.ScenesAddress is not { } address)
        {
            Fail("The content tools aren't there yet. Try again in a moment.");
            return;
        }

        _isUnderWay = true;
        var client = new CmsCutsceneClient(address);
        var (scene, text) = (_draft.Scene, _draft.Text);
        if (_draft.IsNew)
        {
            client.Create(scene, _ => Finish(text), Fail); // another of that name is somebody else's
            return;
        }

        client.ReadAll(all =>
        {
            if (all.Find(known => known.Name == scene.Name) is { } known) client.Update(CutsceneCMSData.Of(scene, known.Id), _ => Finish(text), Fail);
            else client.Create(scene, _ => Finish(text), Fail);
        }, Fail);
    }

    private void Finish(string text)
    {
        _isUnderWay = false;
        _draft.NoteSaved(text);
        _draft.Remark = "Saved " + Time.LocalNow.ToString("HH:mm:ss", CultureInfo.InvariantCulture);
    }

    private void Fail(string reason)
    {
        _isUnderWay = false;
        _draft.Remark = "";
        _maker.Blame(reason);
    }
}
