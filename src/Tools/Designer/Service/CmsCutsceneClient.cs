using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Tools.Designer.Service;

/// <summary>The scenes of the story, where their authors keep them.</summary>
/// <param name="baseUrl">Of the service.</param>
public sealed class CmsCutsceneClient(string baseUrl) : CMSClient(baseUrl)
{
    public const string API_PATH = "/api/cutsceneseditor";

    public void Create(CutsceneInfo cutsceneInfo, Action<CutsceneCMSData> onSuccess, Action<string> onError) =>
        Post<CutsceneResponse>(API_PATH, CutsceneCMSData.Of(cutsceneInfo), DataOf(onSuccess), onError, []);

    public void ReadAll(Action<List<CutsceneCMSData>> onSuccess, Action<string> onError) => Get<CutsceneListResponse>(API_PATH, response =>
    {
        if (response == null) LogNothing();
        else onSuccess(response.Data);
    }, onError, []);

    public void Read(int id, Action<CutsceneCMSData> onSuccess, Action<string> onError) =>
        Get<CutsceneResponse>(PathOf(id), DataOf(onSuccess), onError, []);

    public void Update(CutsceneCMSData cutsceneData, Action<CutsceneCMSData> onSuccess, Action<string> onError) =>
        Put<CutsceneResponse>(PathOf(cutsceneData.Id), cutsceneData, DataOf(onSuccess), onError, []);

    public void Delete(int id, Action<CutsceneCMSData> onSuccess, Action<string> onError) =>
        Delete<CutsceneResponse>(PathOf(id), DataOf(onSuccess), onError, []);

    private static string PathOf(int id) => string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{API_PATH}/{id}");

    private static Action<CutsceneResponse?> DataOf(Action<CutsceneCMSData> onSuccess) => response =>
    {
        if (response == null) LogNothing();
        else onSuccess(response.Data);
    };

    private static void LogNothing() => App.Log(LogKind.Error, "The content service has sent no scene");
}
