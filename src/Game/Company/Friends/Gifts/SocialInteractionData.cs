namespace BrindleCove.Game.Company.Friends.Gifts;

/// <summary>
/// What the player and friends have done for each other in this period: the friends' ids, and when, in seconds of the server. The names
/// are stored.
/// </summary>
public sealed class SocialInteractionData
{
    /// <summary>Whose gift the player has taken.</summary>
    public Dictionary<string, long> giftReceivedDic { get; set; } = [];

    /// <summary>To whom they have sent one.</summary>
    public Dictionary<string, long> giftSentDic { get; set; } = [];

    /// <summary>Whom they have asked for one.</summary>
    public Dictionary<string, long> giftReqestSentDic { get; set; } = [];

    public void ResetData()
    {
        giftReceivedDic.Clear();
        giftSentDic.Clear();
        giftReqestSentDic.Clear();
    }

    /// <summary>What either knows and <paramref name="keep"/> still counts, each at its later time.</summary>
    public static SocialInteractionData FilteredMerge(SocialInteractionData d1, SocialInteractionData? d2, Func<long, bool> keep) => new()
    {
        giftReceivedDic = FilteredDictionaryMerge(d1.giftReceivedDic, d2?.giftReceivedDic, keep),
        giftSentDic = FilteredDictionaryMerge(d1.giftSentDic, d2?.giftSentDic, keep),
        giftReqestSentDic = FilteredDictionaryMerge(d1.giftReqestSentDic, d2?.giftReqestSentDic, keep),
    };

    private static Dictionary<string, long> FilteredDictionaryMerge(Dictionary<string, long> m1, Dictionary<string, long>? m2,
        Func<long, bool> keep) => m1
        .Concat(m2 ?? []).Where(entry => keep(entry.Value)).GroupBy(entry => entry.Key)
            .ToDictionary(group => group.Key, group => group.Max(entry => entry.Value));
}
