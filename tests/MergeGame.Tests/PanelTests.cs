/*
 * Checks in which order panels and popups are told that they get data, are shown, answered and
 * hidden. Small panels made for the tests write each call into a list, and the test compares the
 * whole list at the end, so a missing, doubled or swapped call fails.
 */
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Panels;

namespace BrindleCove.Tests.MergeGame;

public sealed class PanelTests
{
    [Fact]
    public void A_panel_hears_what_it_is_shown_for_before_it_is_seen()
    {
        using var table = new TestTable("1");
        var panel = new SceneObject("Note").Add<Note>();
        panel.View = panel.Object.Add<BaseView>();
        UIManager.Instance.AddPanel("Note", panel);
        UIManager.Instance.ShowPanel("Note", new BasePanelData());
        UIManager.Instance.HidePanel("Note");
        Assert.False(panel.IsVisible);
        // Shown again without data, the panel hears just "show": "init" comes once, and "data"
        // when there is some.
        UIManager.Instance.ShowPanel("Note");
        Assert.Equal(["data", "init", "show", "hide", "show"], panel.Heard);
    }

    [Fact]
    public void An_answer_is_heard_before_its_question_goes_and_the_last_question_goes_first()
    {
        using var table = new TestTable("1");
        new SceneObject("Canvas").Add<Canvas>();
        Templates.Add("Board/Popups/BasePopup", b =>
        {
            var question = b.New<Question>("Question");
            question.View = question.Object.Add<BasePopupView>();
            question.View.AcceptButton = b.New<MiniBaseButton>("Yes", question.Transform);
            return question;
        });
        var heard = new List<string>();
        // A tuple is evaluated from left to right, so "leave" is asked last and is the foremost,
        // which HideForeMost closes.
        var (first, second) = (Ask("sell"), Ask("leave"));
        PopupManagerMiniGame.HideForeMost();
        first.View.AcceptButton!.OnSubmit();
        table.Game.Frames(1);
        Assert.Equal(["ask sell", "ask leave", "leave goes", "yes", "sell goes"], heard);
        Assert.Equal((false, false), (first.IsAlive(), second.IsAlive()));

        Question Ask(string what) => PopupManagerMiniGame.Show<Question>(
            new QuestionData { What = what, Heard = heard, OnAcceptCallback = () => heard.Add("yes") });
    }

    private sealed class Note : BasePanel<BaseView>
    {
        public List<string> Heard { get; } = [];

        public override void SetData(BasePanelData data) => Heard.Add("data");
        protected override void OnInit() => Heard.Add("init");
        protected override void OnShow() => Heard.Add("show");
        protected override void OnHide() => Heard.Add("hide");
    }

    private sealed class QuestionData : BasePopupDataMiniGame
    {
        public string What { get; init; } = "";
        /// <summary>
        /// Both questions and the accept callback write into the same list, which makes their order
        /// comparable.
        /// </summary>
        public List<string> Heard { get; init; } = [];
    }

    private sealed class Question : BasePopupMiniGame
    {
        /// <summary>
        /// The cast throws if a question is shown with other data. Ask passes the right kind.
        /// </summary>
        private QuestionData Data => (QuestionData)DataMiniGame;

        protected override void OnShow() => Data.Heard.Add("ask " + Data.What);
        protected override void OnHide() => Data.Heard.Add(Data.What + " goes");
    }
}
