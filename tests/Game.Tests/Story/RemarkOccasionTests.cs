/*
 * Checks when RemarkOccasions lets a remark be said, with remarks written in the test instead of
 * the game's own. Each test makes its own RemarkOccasions through the container, gives it a list
 * and asks for a remark by speaker or by low energy. The first changes one condition per remark
 * and then flips the switches those depend on, while the second varies energy and bait.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Remarks;

namespace BrindleCove.Game.Tests.Story;

public sealed class RemarkOccasionTests
{
    /// <summary>
    /// Done is added to the finished quests and Open never is, so together they stand for a
    /// condition that is met and one that isn't.
    /// </summary>
    private const int Done = 90_001;
    private const int Open = 90_002;

    [Fact]
    public void What_somebody_says_fits_the_story_the_level_the_answers_and_the_settings()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 15));
        ((ISet<int>)game.Get<IStoryQuestManager>().GetFinishedQuestsIds()).Add(Done);
        // The name of a case is also the name of its speaker, so a search by name can only find
        // that one remark. Names that end in "off" are picked out again further down, so renaming
        // a case can change what is checked there.
        game.Get<GivenAnswers>().Note("given");
        (string Case, bool IsSaid, Action<IdleSpeechBubbleInfo> Write)[] cases =
        [
            ("at any time", true, _ => { }),
            ("on another island", false, info => info.MapIndex = "GardensOfGold"),
            ("from its quest on", true, info => info.RequiredQuestStart = Done),
            ("before its quest", false, info => info.RequiredQuestStart = Open),
            ("between two quests", true, info => (info.RequiredQuestStart, info.RequiredQuestEnd) = (Done, Open)),
            ("when its time is over", false, info => (info.RequiredQuestStart, info.RequiredQuestEnd) = (Done, Done)),
            ("with only an end", false, info => info.RequiredQuestEnd = Open),
            ("at its level", true, info => info.LevelRequirement = 15),
            ("below its level", false, info => info.LevelRequirement = 16),
            ("after its answer", true, info => info.Answer = "given"),
            ("after another answer", false, info => info.Answer = "other"),
            ("about neighbours who are switched off", false, info => info.About = RemarkSubject.Company),
            ("about offers that are switched off", false, info => info.About = RemarkSubject.GemOffers),
            ("that there could be neighbours", true, info => info.About = RemarkSubject.PossibleCompany),
            ("about counters that hide from a mouse", false, info => info.About = RemarkSubject.HidingCounters),
        ];
        var occasions = game.Get<Container>().New<RemarkOccasions>();
        occasions.Remarks = new() { IdleSpeechBubbles = [.. cases.Select(entry => Write(entry.Case, entry.Write))] };
        // The list is built in code and not deserialised, so this step has to be done by hand
        // before the first search.
        occasions.Remarks.OnAfterDeserialize();
        // The name stands on both sides of the comparison only so that a failure tells which case
        // it was.
        Assert.All(cases, entry => Assert.Equal((entry.Case, entry.IsSaid), (entry.Case, IsSaid(entry.Case))));

        // With both switches on, the two remarks whose names end in "off" may be said, and the one
        // about possible neighbours no longer fits.
        game.Get<CompanySwitch>().IsOn = game.Get<GemOffers>().AreOn = true;
        Assert.All(cases.Where(entry => entry.Case.EndsWith("off", StringComparison.Ordinal)), entry => Assert.True(IsSaid(entry.Case)));
        Assert.False(IsSaid("that there could be neighbours"));
        game.Get<CompanySwitch>().IsOn = false;
        Assert.False(IsSaid("that there could be neighbours")); // who has had them knows
        // The remark about hiding counters needs a mouse that has been seen to move. The frame
        // after it lets the game take the event in.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(Screen.Size / 2));
        game.Frames(1);
        Assert.True(IsSaid("about counters that hide from a mouse"));

        bool IsSaid(string name) => occasions.FindOf(name, IdleSpeechReason.CharacterClick) != null;
    }

    [Fact]
    public void Fish_are_spoken_of_only_when_they_would_help_and_there_is_bait_for_one()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 15));
        var home = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values;
        // The cabin has to be restored first, because the search below finds only an open one and
        // its result is used without a check for null.
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", home.Single(item => item.ItemSubType == "FishingCabin"));
        var furnaces = game.Get<FurnaceManager>();
        var cabin = furnaces.FindOpenFishingCabin()!;
        furnaces.CheckInitial(cabin);
        var occasions = game.Get<Container>().New<RemarkOccasions>();
        occasions.Remarks = new()
        {
            IdleSpeechBubbles = [Write("fish", info => info.ReasonId = IdleSpeechReason.EnergyLowAndFurnace)],
        };
        occasions.Remarks.OnAfterDeserialize();
        // The threshold of 10 still counts as low, so 10 with bait gives a remark and 11 doesn't.
        // Without bait there is none even at 10.
        foreach (var (energy, bait, isSaid) in new[] { (10, 100, true), (11, 100, false), (10, 0, false) })
        {
            game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, energy);
            // Every ingredient gets the same amount, so it doesn't matter which of them a fish
            // needs.
            foreach (var food in furnaces.GetIngredients(cabin))
                game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, food.Type, bait);
            Assert.Equal((energy, bait, isSaid), (energy, bait, occasions.FindForLowEnergy(threshold: 10) != null));
        }
    }

    /// <summary>Each is said by somebody of its own.</summary>
    private static IdleSpeechBubbleInfo Write(string name, Action<IdleSpeechBubbleInfo> write)
    {
        var info = new IdleSpeechBubbleInfo
        {
            IdleSpeechBubbleName = name,
            CharacterName = name,
            MapIndex = "Base",
            ReasonId = IdleSpeechReason.CharacterClick,
        };
        // Runs last, so a case can replace any of the values above, as the one about fish does
        // with the reason.
        write(info);
        return info;
    }
}
