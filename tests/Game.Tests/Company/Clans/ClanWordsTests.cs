/*
 * Checks, without starting a game, how the clan code turns the backend's texts into its own types
 * and back: emblems, counters, chat messages, refusals and search filters, and besides these what
 * each rank may do. Each test builds its input in place and shares nothing with the others. The
 * JSON and the short words in quotes are what goes over the wire, so a test that fails after a
 * renaming means that backend or older data may no longer be understood.
 */
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Framework.Backend.Services.CounterService;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Search;
using ClanMember = BrindleCove.Framework.Backend.Services.ClanService.ClanMember;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>What games and backend say to each other about clans.</summary>
public sealed class ClanWordsTests
{
    /// <summary>
    /// "1" is the frame and "2" the icon, and whichever is missing becomes 1, so {"2":"5"} gives 1
    /// and 5. A value that is no number makes the whole emblem 1 and 1.
    /// </summary>
    [Theory]
    [InlineData("""{"1":"3","2":"5"}""", 3, 5, false)]
    [InlineData("""{"2":"5"}""", 1, 5, false)]
    [InlineData("""{"1":"three"}""", 1, 1, true)]
    [InlineData("no emblem", 1, 1, true)]
    [InlineData(null, 1, 1, false)]
    public void Emblems_lack_nothing_whatever_stands_in_them(string? text, int frame, int icon, bool isUnreadable)
    {
        var emblem = new ClanData(new Clan { emblem = text }).GetEmblem<ClanEmblemData>();
        Assert.Equal(ClanEmblemData.Create(frame, icon), emblem);
        // "no emblem" and null both end as 1 and 1; only this flag tells a broken text from a
        // missing one.
        Assert.Equal(isUnreadable, emblem.IsUnreadable);
        Assert.Equal(emblem, new ClanEmblemData(emblem.Serialize()));
    }

    /// <summary>
    /// The second counter names no goal, so the usual 60 applies and 59 falls short by one. Without
    /// any task the answer is no, not an exception.
    /// </summary>
    [Theory]
    [InlineData("""{"id":"7","tasks":[{"current":60,"goal":60}]}""", true)]
    [InlineData("""{"id":"7","tasks":[{"current":59}]}""", false)]
    [InlineData("""{"id":"7","tasks":[]}""", false)]
    public void A_request_is_full_once_nothing_is_lacking(string counter, bool isFull) => Assert.Equal(
        isFull, new ActiveClanCounter(JsonSupport.LoadFromString<Counter>(counter)).IsFirstTaskGoalCompleted(usualGoal: 60));

    [Fact]
    public void Goods_that_nobody_can_give_make_only_their_own_letter_unreadable()
    {
        // The exception has to come while the message is being created, as nothing here touches
        // its Data. Type and subtype arrive as text and become numbers: "2" and "3" are read as 2
        // and 3.
        Assert.Throws<FormatException>(() => Read("gems"));
        var gift = Assert.Single(Read("2").Data.Rewards);
        Assert.Equal((2, 3, 40), (gift.Type, gift.SubType, gift.Value));

        static WispCounterServiceMessage Read(string type) => (WispCounterServiceMessage)WispMessageFactory.CreateMessage(
            WispMessageType.CounterServiceMessage, $$"""{"Assets":[{"type":"{{type}}","subtype":"3","value":40}]}""");
    }

    /// <summary>
    /// A code may have a text that is used only when forced: "forbidden" gives the default one
    /// otherwise, while "member-not-found" has its own either way.
    /// </summary>
    [Theory]
    [InlineData("forbidden", false, "clan-error-default")]
    [InlineData("forbidden", true, "clan-error-forbidden")]
    [InlineData("member-not-found", false, "clan-error-not-member")]
    public void Refusals_have_a_text(string code, bool isForced, string key) =>
        Assert.Equal(key, ClanApiResponses.Errors[code].GetTranslationKey(isForced));

    [Fact]
    public void Searches_are_written_as_the_backend_reads_them()
    {
        var filter = ClanFilterFactory.CreateFilter(ClanCompareableParameters.HowToJoin, ClanCompareOperations.NotEquals,
            ClanJoinMethods.ByInvite.ToClanJoinString());
        Assert.Equal(("howToJoin", "ne", "by_invite"), (filter.name, filter.op, filter.value));
        // "gt" leaves out 14 itself, so the smallest clan found has 15 members.
        Assert.Equal(("memberCount", "gt", "14"),
            (ClanFilterFactory.GreaterThan14.name, ClanFilterFactory.GreaterThan14.op, ClanFilterFactory.GreaterThan14.value));
        Assert.Equal("lastActivityTime:DESC",
            ClanFilterFactory.CreateOrderMethod(ClanCompareableParameters.LastActivityTime, OrderType.DESC).ToRequestParam());
    }

    /// <summary>
    /// Kicking needs a higher rank than the other's, and equals can't do it. Editing asks for more:
    /// a moderator may kick a user but not edit them.
    /// </summary>
    [Theory]
    [InlineData(ClanMemberType.Owner, ClanMemberType.Moderator, true, true)]
    [InlineData(ClanMemberType.Moderator, ClanMemberType.User, false, true)]
    [InlineData(ClanMemberType.Moderator, ClanMemberType.Moderator, false, false)]
    [InlineData(ClanMemberType.User, ClanMemberType.User, false, false)]
    public void Ranks_say_who_may_do_what(ClanMemberType mine, ClanMemberType his, bool mayEdit, bool mayKick)
    {
        var rights = new ClanMemberAccessController();
        Assert.Equal((mayEdit, mayKick), (rights.CanIEditMember(mine, his), rights.CanIKickMember(mine, his)));
        // A member the backend says nothing about gets the rank that may do nothing in the cases
        // above.
        Assert.Equal(ClanMemberType.User, new Game.Company.Clans.ClanMember(new ClanMember()).Type);
    }
}
