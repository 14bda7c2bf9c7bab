/*
 * Holds the records of a save to their JSON form: the exact text, the way back from it, and what
 * is tolerated when reading. Records are written in two steps, first Serialize on the record and
 * then JsonSerializer with the options of SaveJson, and read through SaveJson. Further tests check
 * that copies are independent of their source, and how the form for other players differs from the
 * stored one.
 */
using System.Text.Json;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Data;

public sealed class RecordTests
{
    /// <summary>The texts are a file format: saves of every earlier version hold them.</summary>
    public static TheoryData<SerializableData, string> Texts => new()
    {
        { new WispRewardedAdCountData(), """{"ac":0}""" },
        { new WispCommonData { Level = 3, Name = "Mäyrä" }, """{"l":3,"ex":0,"na":"Mäyrä","vs":null,"optout":0,"fbid":null,"lpr":0,"ull":null,"aid":0,"lgp":0}""" },
        { new WispCharacterLastStateData { Rotation = 90 }, """{"x":0,"y":0,"n":null,"r":90.0}""" },
        { new WispTimeEntryInfoData { DurationSeconds = 0.1f }, """{"cn":null,"clk":null,"ds":0.1,"is":0,"bd":null}""" },
        {
            new WispMineEquipmentSlotData { Rewards = [new ExchangeData(ExchangeType.Score, ScoreType.Coin, 5)] },
            """{"o":0,"mer":[{"t":2,"st":1,"v":5}]}"""
        },
        { new WispProductionData { PartialProgress = null }, """{"id":null,"x":0,"y":0,"s":null,"l":0,"pl":[],"prl":[],"pp":null}""" },
        { new WispBuffsData { BuffsList = [new() { BuffName = "Wind" }] }, """{"bl":["{\"bn\":\"Wind\",\"bv\":null,\"bkv\":null}"]}""" },
        {
            new WispInventoryData { PartialProgressWithString = "of the last save" },
            """{"st":0,"sc":{},"ri":{},"pw":{},"di":{},"ai":{},"pp":{"pxd":[],"pxcd":[]},"pps":"{\"pxd\":[],\"pxcd\":[]}"}"""
        },
        {
            new WispExpeditionsData { Expeditions = { ["Base"] = new() { MapIndex = "Base", MapOrder = 1 } } },
            """{"chl":{"Base":"{\"mi\":\"Base\",\"mo\":1,\"st\":0,\"ct\":0}"},"lp":null,"lami":null,"lumi":null}"""
        },
    };

    /// <summary>
    /// Texts are compared to the letter, so the short names, the order of members, written nulls
    /// and number forms such as 90.0 are fixed. A change to a record that breaks a row here changes
    /// the save format.
    /// </summary>
    [Theory]
    [MemberData(nameof(Texts))]
    public void Records_are_written_member_by_member(SerializableData record, string text)
    {
        // Some parts are stored as JSON text within the JSON, such as the entries of "bl" and
        // "chl", and Serialize brings that text up to date. The inventory row shows it: "of the
        // last save" is replaced by the text of the present partial progress.
        record.Serialize();
        // The runtime type is passed because the declared one, SerializableData, would have only
        // the base's members written.
        Assert.Equal(text, JsonSerializer.Serialize(record, record.GetType(), SaveJson.Options));
    }

    [Fact]
    public void The_whole_save_reads_back_as_it_was_written()
    {
        var records = WispDataConstants.typeDict.ToDictionary(entry => entry.Key, entry => SerializableData.Create(entry.Value));
        AdvancedPlayer.Fill(records, (_, _) => { });
        // The count is fixed, so a record type added to or dropped from typeDict fails here until
        // someone looks at it.
        Assert.Equal(53, records.Count);
        foreach (var (keyword, record) in records)
        {
            var text = Write(record);
            var read = SaveJson.ReadRecord(text, WispDataConstants.typeDict[keyword]);
            // Comparing texts spares the records an equality of their own: what was read, and what
            // was cloned, must write the very same text again.
            Assert.Equal(text, Write(read));
            Assert.Equal(text, Write(record.Clone()));
        }
    }

    /// <summary>As former versions, and other programs, wrote some of them.</summary>
    [Theory]
    [InlineData("\"90.5\"", 90.5f)]
    [InlineData("\"1e2\"", 100f)]
    [InlineData("90", 90f)]
    [InlineData("\"90,5\"", null)] // 905 degrees would be worse than an error
    public void A_number_may_be_written_as_a_text(string written, float? read)
    {
        // The value goes in as it stands, so its own quotes decide between text and number. The x
        // is a text in all cases. "90,5" must throw, because a comma read as a thousands separator
        // would give 905.
        var text = $$"""{"x":"3","r":{{written}}}""";
        if (read == null) Assert.Throws<JsonException>(() => SaveJson.Read<WispCharacterLastStateData>(text));
        else Assert.Equal(read, SaveJson.Read<WispCharacterLastStateData>(text).Rotation);
    }

    [Fact]
    public void A_copy_shares_nothing_with_its_source()
    {
        var source = new WispMinesByMapData();
        source.MinesOfMapDict["Base"] = new() { Mines = [new() { WaitingClaimsRewards = [new() { Rewards = [new(3, 7, 1)] }] }] };
        var copy = source.Copy();
        // The deepest value is changed first, while the path to it still exists, and then the list
        // is emptied. A shared reward would show 9 in the source, and a shared list would make the
        // last line throw.
        copy.MinesOfMapDict["Base"].Mines[0].WaitingClaimsRewards[0].Rewards[0].Value = 9;
        copy.MinesOfMapDict["Base"].Mines.Clear();
        Assert.Equal(1, source.MinesOfMapDict["Base"].Mines[0].WaitingClaimsRewards[0].Rewards[0].Value);
    }

    /// <summary>
    /// Null, an empty text, a JSON null and an empty array give a new record of the type asked for,
    /// neither null nor an exception.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("[]")]
    public void Nothing_reads_as_an_empty_record(string? text) =>
        Assert.IsType<WispBadgeData>(SaveJson.ReadRecord(text, typeof(WispBadgeData)));

    [Fact]
    public void What_other_players_are_told_reads_back_without_what_is_empty()
    {
        var record = new WispExpeditionsData { Expeditions = { ["Base"] = new() { MapIndex = "Base", MapOrder = 1 } } };
        var sent = WispUtils.serialize(record)!;
        // The stored form writes "lp":null for this record, but here the empty member is left out,
        // and parse must manage without it.
        Assert.False(sent.ContainsKey("lp"));
        Assert.Equal(1, WispUtils.parse<WispExpeditionsData>(sent).Expeditions["Base"].MapOrder);
        var common = new WispCommonData { Level = 3 };
        var copy = (WispCommonData)WispUtils.DeepCopy(common, typeof(WispCommonData))!;
        common.Level = 4;
        Assert.Equal(3, copy.Level);
    }

    [Fact]
    public void Of_two_stored_forms_of_a_partial_payment_the_text_counts()
    {
        // The two forms disagree on purpose: "pp" says 1 and "pps" says 2, so the value read tells
        // which was used.
        const string text = """{"pp":{"pxd":[{"t":3,"st":1,"v":1}],"pxcd":[]},"pps":"{\"pxd\":[{\"t\":3,\"st\":1,\"v\":2}],\"pxcd\":[]}"}""";
        var both = (WispInventoryData)SaveJson.ReadRecord(text, typeof(WispInventoryData));
        Assert.Equal(2, both.PartialProgress.PartiallyGivenExchanges[0].Value);
        // Cuts the text before the comma of "pps" and closes the brace again, which leaves "pp"
        // alone, and then its 1 counts.
        var one = (WispInventoryData)SaveJson.ReadRecord(text[..text.IndexOf(",\"pps\"", StringComparison.Ordinal)] + "}",
            typeof(WispInventoryData));
        Assert.Equal(1, one.PartialProgress.PartiallyGivenExchanges[0].Value);
    }

    private static string Write(SerializableData record)
    {
        record.Serialize();
        return JsonSerializer.Serialize(record, record.GetType(), SaveJson.Options);
    }
}
