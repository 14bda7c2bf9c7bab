/*
 * Turns help desk calls into reads and writes of the QuestionStore, for the calling player only.
 * Write checks the text, the facts and the number of open questions before it stores anything;
 * List shows questions with their answers, and NoteRead clears the mark that an answer is new.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.HelpDesk;

/// <summary>A player writes to whoever runs the backend, and reads what they were answered.</summary>
internal sealed class HelpDeskCalls(QuestionStore questions)
{
    public Outcome List(Call call) => Outcome.Ok(new JsonObject
    {
        ["questions"] = new JsonArray([.. questions.Of(call.Player).Select(Describe)]),
    });

    public Outcome Write(Call call)
    {
        var body = call.ReadObject();
        var text = body.Text("text")?.Trim();
        if (string.IsNullOrEmpty(text) || text.Length > Limits.QuestionCharacters) return Outcome.BadRequest;
        // Facts that are missing or no object count as none, but a single value that isn't text
        // throws and nothing is stored.
        var facts = (body["facts"] as JsonObject ?? []).ToDictionary(
            fact => fact.Key, fact =>
                fact.Value is JsonValue value && value.TryGetValue<string>(out var said) ? said : throw new JsonException("No text"));
        if (facts.Sum(fact => fact.Key.Length + fact.Value.Length) > Limits.FactCharacters) return Outcome.BadRequest;
        // Only unanswered questions count, so each first answer makes room for another.
        if (questions.Of(call.Player).Count(question => question.Answer == null) >= Limits.Questions)
            return Outcome.Refused(403, "too-many-questions");
        return Outcome.Ok(new JsonObject { ["id"] = questions.Add(call.Player, text, facts) });
    }

    public Outcome NoteRead(Call call)
    {
        // Older games don't say which answers they have shown.
        var until = long.TryParse(call.Query("until"), CultureInfo.InvariantCulture, out var time) ? time : long.MaxValue;
        // Without a readable time the limit is the largest long, which covers every answer.
        // Unanswered questions stay untouched, as their answered is null and fails the comparison.
        questions.NoteRead(call.Player, until);
        return Outcome.Ok();
    }

    private static JsonNode Describe(StoredQuestion question)
    {
        var answer = new JsonObject { ["id"] = question.Id, ["text"] = question.Text, ["written"] = question.Written };
        if (question.Answer == null) return answer;
        (answer["answer"], answer["answered"], answer["isNew"]) = (question.Answer, question.Answered, !question.IsRead);
        return answer;
    }
}
