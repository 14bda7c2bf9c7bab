using System.Text.Json;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Game.Company.Clans.News;

/// <summary>Something that the clan hasn't heard yet.</summary>
/// <param name="ActionTime">Seconds of the server.</param>
public sealed record WispClanRewardableActionData(int ClanRewardableActionType, long ActionTime);

/// <summary>Keeps the latest news until they can be told, also until the next start.</summary>
internal sealed class OfflineClanRewardableActions(PlayerPreferences preferences)
{
    private const string PlayerPrefKey = "RewardableActions";
    private const int OfflineRewardCapacity = 2;
    private const int ExpireDuration = 7 * LiveCalendar.Day;

    private List<WispClanRewardableActionData> _offlineClanRewardableActions = Read(preferences);

    /// <summary>The oldest gives way if there are too many.</summary>
    public void Add(WispClanRewardableActionData news) =>
        Write([.. _offlineClanRewardableActions.Append(news).TakeLast(OfflineRewardCapacity)]);

    /// <summary>The oldest first. None that nobody would care for any more.</summary>
    public IReadOnlyList<WispClanRewardableActionData> TakeAll(long now)
    {
        var news = _offlineClanRewardableActions.FindAll(entry => entry.ActionTime + ExpireDuration >= now);
        Clear();
        return news;
    }

    public void Clear() => Write([]);

    private static List<WispClanRewardableActionData> Read(PlayerPreferences preferences)
    {
        try
        {
            return JsonSupport.LoadFromString<List<WispClanRewardableActionData>>(preferences.GetText(PlayerPrefKey));
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private void Write(List<WispClanRewardableActionData> news)
    {
        if (news.Count == 0 && _offlineClanRewardableActions.Count == 0) return;
        _offlineClanRewardableActions = news;
        preferences.Set(PlayerPrefKey, JsonSupport.Serialize(news));
        Preferences.Flush();
    }
}
