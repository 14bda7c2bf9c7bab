using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tests.Story;
using BrindleCove.Game.Tutorial;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Tutorial;

public sealed class UsualPathLessonsTests() : FirstIslandLessonsTests(OpeningPaths.DefaultGroup);

public sealed class OtherPathLessonsTests() : FirstIslandLessonsTests(OpeningPathTests.OtherPath);

/// <summary>Each opening path is a class of its own, so that they are played side by side.</summary>
public abstract class FirstIslandLessonsTests(string path)
{
    /// <summary>What lies between two lessons is done by then.</summary>
    private const double LongestWorkSeconds = 7200;

    /// <summary>Curious players are at the mill before its lesson is.</summary>
    private const int MakingFeed = 24;

    /// <summary>The quests at home that are taught on each path, in the order of the story.</summary>
    private static readonly Dictionary<string, int[]> Lessons = new()
    {
        [OpeningPaths.DefaultGroup] = [1135, 12, 17, 15, 14, 21, 23, 13, 24, 25, 927, 928, 854, 41],
        [OpeningPathTests.OtherPath] = [1124, 1127, 1147, 1123, 1125, 1126, 1148, 1128, 1150, 1151, 1129, 1130, 1152, 1131, 1132],
    };

    /// <summary>Some lessons still show something when their quest is done. It isn't shown again, and nobody may miss it.</summary>
    public enum Kill { Never, InEachLesson, BeforeItsLastWords }

    [Theory]
    [InlineData(Kill.Never)]
    [InlineData(Kill.InEachLesson)]
    [InlineData(Kill.BeforeItsLastWords)]
    public void Whoever_follows_the_hand_gets_from_the_wreck_to_the_next_island(Kill kill)
    {
        using var game = TestGame.Start(options => options.Content = content => content.ChoosePath(path));
        var (pupil, player) = (new Pupil(game), new PatientPlayer(game));
        var idle = Scenes.Find("MainCanvas")!.Add<IdleLocks>();
        foreach (var quest in Beachcomber.Quests.Except(OpeningPaths.DefaultPathQuests).Concat(Lessons[path]))
        {
            for (var end = Time.RealNow + LongestWorkSeconds; !HasBegun(quest) && Time.RealNow < end && !game.Errors.Any();) player.Play(1);
            if (kill == Kill.InEachLesson) pupil.KillInLesson(quest);
            else if (quest == MakingFeed) BeginFeed(game);
            pupil.Learn(quest);
            if (kill == Kill.BeforeItsLastWords)
            {
                game.Kill();
                pupil.Learn(quest); // the end of a journey may not have been saved
            }

            pupil.FollowToEnd();
            var priced = game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()?.MapItem;
            Assert.True(priced == null || priced.Object.ActiveInHierarchy, $"After {quest} a price hangs where nothing is");
            Assert.Empty(game.Errors);
        }

        if (kill == Kill.Never) Assert.InRange(idle.Longest, 0, 2);
        Assert.Empty(player.HelpedWith);
        Assert.Subset(game.Get<IStoryQuestManager>().GetFinishedQuestsIds()
            .ToHashSet(), OpeningPaths.DefaultPathQuests.Union(OpeningPaths.AlternativePathQuests).ToHashSet());

        bool HasBegun(int quest) =>
            game.Get<IStoryQuestManager>() is var story && (story.IsFinished(quest) || story.GetActiveQuestsIds().Contains(quest));
    }

    /// <summary>Measures how long a lesson holds everything while it shows nothing to do.</summary>
    private sealed class IdleLocks : Component
    {
        [Inject] private readonly ITutorialManager _tutorials = null!;
        [Inject] private readonly ICameraController _camera = null!;
        [Inject] private readonly PopupManager _popups = null!;
        [Inject] private readonly TutorialHandController _hand = null!;
        [Inject] private readonly TutorialArrowController _arrow = null!;
        [Inject] private readonly TutorialRectangleFocusComponent _light = null!;

        private double _since;

        public double Longest { get; private set; }

        protected override void OnUpdate()
        {
            var isIdle = _tutorials.IsAnyTutorialActive() && _camera.CameraPositionController.UpdateLockBin.IsLocked()
                && !_popups.IsAnyPopupOpen()
                && !_hand.IsShown && !_arrow.IsShown && !_light.IsShown;
            if (!isIdle) _since = Time.UnscaledNow;
            Longest = Math.Max(Longest, Time.UnscaledNow - _since);
        }
    }

    private static void BeginFeed(TestGame game)
    {
        var mill = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemSubType == "Watermill").Definition;
        var feed = game.Get<IBuildingInfoManager>().GetProductionBuildingInfo(mill.ItemSubType).Recipes[0];
        var production = game.Get<IProductionManager>();
        production.InitializeProductionModel(mill);
        // They have been busy at the beds, too
        foreach (var needed in feed.Ingredients) game.Get<InventoryManager>().SetValue(needed.Type, needed.SubType, 4 * needed.Value);
        for (var i = 0; i < 2; i++) Assert.True(production.TryStartProduction(mill, feed, out _));
    }
}
