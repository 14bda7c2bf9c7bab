using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.SupportService;

/// <summary>Letters to whoever looks after the backend, and the answers.</summary>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled)
{
    private const string Questions = "/apps/{appID}/users/{userID}/questions";

    public void GetQuestionsAsync(string appID, string userID, Action<QuestionList> callback, Action<ApiException> error) =>
        Operation("GetQuestions", Method.GET, Questions, appID, userID).Send(callback, error);

    public void WriteQuestionAsync(string appID, string userID, NewQuestion question, Action<JsonObject> callback,
        Action<ApiException> error) =>
        Operation("WriteQuestion", Method.POST, Questions, appID, userID).Body(question).Send(callback, error);

    /// <summary>The player has seen all answers that were written until then.</summary>
    public void NoteReadAsync(string appID, string userID, long? until, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("NoteRead", Method.PUT, Questions + "/read", appID, userID).Query("until", until).Send(callback, error);
}

public sealed class NewQuestion
{
    public string? text { get; set; }

    /// <summary>What helps to answer it.</summary>
    public Dictionary<string, string>? facts { get; set; }
}

public sealed class QuestionList
{
    /// <summary>The newest first.</summary>
    public List<Question>? questions { get; set; }
}

/// <summary>Times are Unix seconds.</summary>
public sealed class Question
{
    public long? id { get; set; }
    public string? text { get; set; }
    public long? written { get; set; }
    public string? answer { get; set; }
    public long? answered { get; set; }

    /// <summary>The player hasn't seen the answer yet.</summary>
    public bool? isNew { get; set; }
}
