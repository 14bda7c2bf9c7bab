/*
 * Checks when the game asks for consent, what the question says and what counts as an answer. The
 * first test puts its own IConsentHandler in place of the popup: it notes the question and keeps
 * the callback, so the test decides when the player accepts. The others open the real ConsentPopup
 * in a started framework and look at its text and at taps that must not accept anything.
 */
using BrindleCove.Framework.Program.Consent;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Tests.Core;

public sealed class ConsentManagerTests : IConsentHandler
{
    private const string Accepted = "Vel.Consent.AcceptedRevision";

    private readonly List<bool> _asked = [];
    private Action? _accept;

    public ServiceState ServiceState => ServiceState.Ready;
    public bool IsReady() => true;

    /// <summary>
    /// Zero means that nothing was ever accepted. The middle row differs from the first only as
    /// long as Revision is at least 2.
    /// </summary>
    [Theory]
    [InlineData(0, "new player")]
    [InlineData(ConsentInfo.Revision - 1, "new terms")]
    [InlineData(ConsentInfo.Revision, "nothing to ask")]
    public void The_game_waits_until_the_present_terms_are_accepted(int accepted, string why)
    {
        using var project = TestProject.Start(container =>
        {
            // Stored while the container is being set up, because the eager manager may read it as
            // soon as it is created.
            Preferences.Set(Accepted, accepted);
            container.Bind<IConsentHandler>().AsInstance(this);
            container.BindSelfAndInterfaces<ConsentManager>().AsComponent().Single().Eager();
        });
        var consent = project.Get<ConsentManager>();
        project.Game.Seconds(3);

        Assert.Equal(why == "nothing to ask", consent.IsReady());
        // The flag tells the two questions apart: false for a new player, true for one who
        // accepted an older revision. With the present revision nobody is asked at all.
        Assert.Equal(why switch { "new player" => [false], "new terms" => [true], _ => [] }, _asked);
        // Null when nothing was asked, and then the manager is ready already.
        _accept?.Invoke();
        project.Game.Frames(2);
        Assert.True(consent.IsReady());
        Assert.Equal(ConsentInfo.Revision, Preferences.GetInt(Accepted));
    }

    [Theory]
    [InlineData(false, "ui.popup.consent.info")]
    [InlineData(true, "ui.popup.consent.updated.info")]
    public void Who_has_accepted_earlier_terms_reads_that_they_have_changed(bool isUpdated, string info)
    {
        using var framework = new StartedFramework().UntilReady();
        var popup = (ConsentPopup)framework.Get<PopupManager>().Show(new ConsentPopupData(isUpdated, () => { }))!;
        framework.Game.Seconds(1);
        Assert.Equal(info, popup.Info.GetText());
    }

    [Fact]
    public void A_click_beside_the_question_points_at_its_answer()
    {
        using var framework = new StartedFramework().UntilReady();
        var popup = (ConsentPopup)framework.Get<PopupManager>().Show(new ConsentPopupData(isUpdated: false, () => _asked.Add(true)))!;
        framework.Game.Seconds(1);
        framework.Game.Finger.Tap(new Vector2(20, 20));
        framework.Game.Seconds(0.1f);
        // Shortly after the tap the button is caught in the middle of a change of size, which
        // draws the eye to it.
        Assert.NotEqual(Vector3.One, popup.AcceptButton!.Transform.LocalScale);
        framework.Game.Finger.Tap(UIUtils.GetWorldRectCenter(popup.Title.Rect())); // no link
        framework.Game.Seconds(1);
        // Neither tap closed the popup or called the accept callback.
        Assert.Equal((true, 0), (framework.Get<PopupManager>().IsOpen<ConsentPopup>(), _asked.Count));
    }

    /// <summary>
    /// Keeps the callback instead of calling it, so the manager stays unready until the test
    /// accepts.
    /// </summary>
    void IConsentHandler.GetUserConsent(bool isUpdated, Action acceptCallback)
    {
        _asked.Add(isUpdated);
        _accept = acceptCallback;
    }
}
