/*
 * Creates, reads, changes and deletes the scenes of the story at the content service. Each method
 * wraps its onSuccess in Unless, which turns a missing answer or one marked as an error into
 * onError, and otherwise hands over only the data. So a call can fail in two ways, by its HTTP
 * status in CMSClient or by the error mark inside a good answer, and both end in the same onError.
 */
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Tools.Designer.Service;

/// <summary>The scenes of the story, where their authors keep them.</summary>
/// <param name="baseUrl">Of the service.</param>
public sealed class CmsCutsceneClient(string baseUrl) : CMSClient(baseUrl)
{
    public const string API_PATH = "/api/cutsceneseditor";

    public void Create(CutsceneInfo cutsceneInfo, Action<CutsceneCMSData> onSuccess, Action<string> onError) =>
        Post(API_PATH, CutsceneCMSData.Of(cutsceneInfo), DataOf(onSuccess, onError), onError, []);

    public void ReadAll(Action<List<CutsceneCMSData>> onSuccess, Action<string> onError) =>
        Get(API_PATH, Unless<CutsceneListResponse>(onError, response => onSuccess(response.Data)), onError, []);

    public void Read(int id, Action<CutsceneCMSData> onSuccess, Action<string> onError) =>
        Get(PathOf(id), DataOf(onSuccess, onError), onError, []);

    /// <summary>
    /// The number inside the data decides which scene is overwritten, so it must be the one the
    /// service gave.
    /// </summary>
    public void Update(CutsceneCMSData cutsceneData, Action<CutsceneCMSData> onSuccess, Action<string> onError) =>
        Put(PathOf(cutsceneData.Id), cutsceneData, DataOf(onSuccess, onError), onError, []);

    public void Delete(int id, Action<CutsceneCMSData> onSuccess, Action<string> onError) =>
        Delete(PathOf(id), DataOf(onSuccess, onError), onError, []);

    private static string PathOf(int id) => string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{API_PATH}/{id}");

    private static Action<CutsceneResponse?> DataOf(Action<CutsceneCMSData> onSuccess, Action<string> onError) =>
        Unless<CutsceneResponse>(onError, response => onSuccess(response.Data));

    /// <summary>Whoever asks gets one answer in any case, or they would wait for ever.</summary>
    private static Action<T?> Unless<T>(Action<string> onError, Action<T> onSuccess) where T : BaseCMSResponse => response =>
    {
        // CMSClient hands over null when the answer was empty or the bare word null.
        if (response == null) onError("The content service has sent no scene.");
        else if (response.Error) onError(response.Message);
        else onSuccess(response);
    };
}
