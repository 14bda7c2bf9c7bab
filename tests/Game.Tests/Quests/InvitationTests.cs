using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Invitations;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Tests.Quests;

public sealed class InvitationTests
{
    [Fact]
    public void After_the_story_somebody_always_has_something_in_mind()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 29)); // all of it is told there
        game.TapTitleAway();
        game.Seconds(2);
        var first = Row.Shown!;
        Assert.Equal(nameof(TaskType.GoToExpedition), first.Task?.Type);
        game.Tap("InvitationCard");
        game.RunUntil(() => game.IsShown("ExpeditionPopup"), maxSeconds: 5);
        game.Press(Key.Escape);
        Report(TaskType.GoToExpedition, KeyValueParameters.Of(("MapIndex", "BramsDen")));
        Assert.Equal(first, Row.Shown); // nobody has asked for that
        Report(TaskType.GoToExpedition, first.Task!.TaskParameters);
        var second = Row.Shown?.TranslationKey;
        Assert.NotNull(second);
        Assert.NotEqual(first.TranslationKey, second);
        game.CloseFor(3600);
        game.Seconds(3);
        Assert.Equal(second, Row.Shown?.TranslationKey);

        // Quests come first
        var story = game.Get<IStoryQuestManager>();
        ((ISet<int>)story.GetFinishedQuestsIds()).ExceptWith([2255]);
        story.CheckNewQuests();
        game.RunUntil(() => Row.Shown == null, maxSeconds: 20);

        void Report(TaskType type, KeyValueParameters what)
        {
            game.Get<TaskNotifyService>().NotifyProgress(type, what, 1, QuestNotifyStrategy.Adding);
            game.Seconds(1);
        }
    }

    [Fact]
    public void An_invitation_that_stands_there_follows_the_players_language()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 29));
        game.TapTitleAway();
        game.Seconds(2);
        var (texts, words) = (game.Get<LocalizationManager>(), Row.Object.GetBelow<Label>()!);
        var before = words.Text;
        texts.ChangeLanguage("de");
        game.RunUntil(() => texts.ActiveLanguage == "de");
        Assert.NotEqual(before, words.Text);
        Assert.Equal(texts.GetLocalizedString(Row.Shown!.TranslationKey), words.Text);
    }

    [Fact]
    public void Whoever_asks_has_a_face()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        Assert.All(game.Get<InvitationManager>().All, invitation => Assert.NotNull(Pictures.FindPortrait(invitation.Speaker)));
    }

    private static InvitationRow Row => Scenes.First<InvitationRow>()!;
}
