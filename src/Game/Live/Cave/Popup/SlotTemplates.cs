/*
 * Registers a builder that puts together the cave popup and hands its parts to the controllers
 * that move them later. The popup and its window come first, since each helper hangs its part
 * below one of them and stores the resulting controller or control on the popup. The mouth and the
 * reward area take their number of echoes from the same constant. Much is built empty, without
 * picture, text or width, and gets its content from the controllers at run time.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Live.Cascades.Progress;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>How the cave looks inside.</summary>
public static class SlotTemplates
{
    private const float MouthSize = 358;
    /// <summary>
    /// The middle of the mouth, seen from the top edge of the window. With a size of 358 it reaches
    /// from -236 to -594, which leaves the song above it and the reply at -618 just below.
    /// </summary>
    private const float MouthFromTop = -415;
    private const float ReplyFromTop = -618;
    private const float FaceSize = 138;
    private const float SecondsToHold = 0.6f;

    /// <summary>
    /// The key ends in the same type name that SlotPopupData passes to its base class, so both have
    /// to change together.
    /// </summary>
    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(SlotPopup), b =>
    {
        var popup = b.CavePopup<SlotPopup>(1260, 920, "building.EchoCave")
            .At(Align.MiddleCenter, 0, -48); // below the counters to which fly the gifts
        var window = popup.Frame().Window;
        AddTobo(b, popup);
        popup.InfoButton = b.RoundButton<VelButton>(window, "info", 84).Named("InfoButton").CenteredAt(Align.UpperLeft, 40, -34);
        AddMouth(b, popup, window);
        AddRewardArea(b, popup, window);
        AddButtons(b, popup, window);
        AddSong(b, popup, window);
        popup.SlotParticleController = popup.Object.Add<SlotParticleController>();
        var shower = popup.SlotParticleController.Shower = b.ConfettiShower(popup).CenteredAt(Align.UpperCenter, 0, 60);
        // The copy changes area, speed and size and keeps the rest of the effect. The area runs
        // from -900 to 900 around the middle, 270 further on each side than the popup, which is
        // 1260 wide.
        shower.Effect = shower.Effect with { Area = new(-900, 0, 1800, 40), Speed = new(60, 420), Size = new(0.35f, 0.6f) };
        // Comes after all the helpers, so that nothing they added lies over the close button.
        popup.Frame().CloseButton.Transform.MoveToFront();
        return popup;
    });

    private static void AddTobo(Builder b, SlotPopup popup)
    {
        var beside = b.Onlookers(popup);
        b.Picture(beside, Pictures.FindPortrait("tobo-happy"), 420).CenteredAt(Align.LowerLeft, -155, 128);
        // Stands over the portrait: that one is 420 high around 128 and ends at 338, while the
        // bubble, 108 high around 412, begins at 358.
        var bubble = b.Bubble(beside, 296, 108).CenteredAt(Align.LowerLeft, -154, 412);
        b.Text(bubble, TextStyle.Body.Sized(28), "cave.remark", 258, 80).At(Align.MiddleCenter, 0, 2);
    }

    private static void AddMouth(Builder b, SlotPopup popup, Component window)
    {
        // Has no size and serves as a point: hollow, echoes and word are all centred on it, so
        // moving it moves the whole mouth.
        var rock = b.New<Canvas>("Mouth", window.Transform).Sized(0, 0).CenteredAt(Align.UpperCenter, 0, MouthFromTop);
        popup.SlotRollController = rock.Object.Add<SlotRollController>();
        popup.SlotRollController.Mouth = b.New<CaveHollow>("Hollow", rock.Transform).Sized(MouthSize, MouthSize)
            .CenteredAt(Align.MiddleCenter);
        // One layout for each echo of a draw. The roll controller reads its picks by the index of
        // the layout, and its table of places ends at three gifts, so a higher count needs more
        // places there.
        popup.SlotRollController.Layouts = [.. Enumerable.Range(0, SlotDraw.Echoes).Select(_ => b.Echo(rock))];
        var air = b.New<Canvas>("Air", rock.Transform).Sized(0, 0).CenteredAt(Align.MiddleCenter);
        // The text stays empty until a roll picks a word. The group on the same object lets the
        // roll controller fade the word, and the label is passed on separately to set its text.
        var word = b.Label(air, TextStyle.On(Ink.OnCounter, 92).OneLine, "", 900, 130).CenteredAt(Align.MiddleCenter);
        (popup.SlotRollController.Word, popup.SlotRollController.WordText) = (word.Object.Add<CanvasGroup>(), word);
    }

    private static SlotLayoutController Echo(this Builder b, Component rock)
    {
        var echo = b.New<Canvas>("Echo", rock.Transform).Sized(0, 0).CenteredAt(Align.MiddleCenter); // it alone is drawn anew
        var controller = echo.Object.Add<SlotLayoutController>();
        // No picture yet; which one is seen depends on the pick that the layout is given.
        controller.Winner = b.Picture(echo, null, FaceSize).CenteredAt(Align.MiddleCenter);
        return controller;
    }

    private static void AddRewardArea(Builder b, SlotPopup popup, Component window)
    {
        var place = b.New<Canvas>("Answer", window.Transform).Sized(0, 0).CenteredAt(Align.UpperCenter, 0, -702);
        // The width of 0 is only a start: ShowRewards sets it from the number of rewards, and
        // never below its minimum.
        var capsule = b.Slice(place, "counter", 0, 68).CenteredAt(Align.MiddleCenter);
        var area = capsule.Object.Add<SlotRewardAreaController>(); // gives it its width
        area.Title = b.Text(capsule, TextStyle.Counter.Sized(27).OneLine, "cave.idle", 270, 44).At(Align.MiddleCenter, 0, 1);
        var row = b.Row(capsule, 26).At(Align.MiddleCenter, 0, 1);
        area.Rewards = [.. Enumerable.Range(0, SlotDraw.Echoes).Select(_ =>
        {
            var root = b.Group(row, "Reward").Sized(150, 60);
            var icon = b.Picture(root, null, 52).CenteredAt(Align.MiddleLeft, 32, 0);
            return new AmountParts(root, icon, b.Label(root, TextStyle.Counter.Sized(36).Aligned(Align.MiddleLeft).OneLine, "", 92, 50)
                .At(Align.MiddleLeft, 62, 0));
        })];
        // Hangs on the window and not on the capsule, so the reply keeps its place and size when
        // the capsule is resized or punched.
        area.Reply = b.Label(window, TextStyle.On(Ink.OnCounter, 38).OneLine, "", 960, 60).CenteredAt(Align.UpperCenter, 0, ReplyFromTop);
        // The upper bound equals the 38 of the style, so long sentences can shrink to 22 but short
        // ones don't grow.
        area.Reply.FitFontSize = (22, 38);
        popup.SlotRewardAreaController = area;
    }

    private static void AddButtons(Builder b, SlotPopup popup, Component window)
    {
        // The row is laid out around this button, which reaches from -170 to 170. The multiplier
        // ends at -188 and the counter begins at 188, a gap of 18 on both sides; a wider button
        // has to push both outwards.
        popup.SpinButton = b.Button<VelButton>(window, ButtonColor.Green, 340, 112).Named("SpinButton")
            .CenteredAt(Align.UpperCenter, 0, -814);
        popup.SlotButtonText = popup.SpinButton.Face().Label.Object.Add<LocalizedLabelUI>();
        popup.SlotButtonText.localizationKey = "slot.spin.button";
        popup.RollButtonHoldHandler = popup.SpinButton.Object.Add<ButtonHoldHandler>();
        (popup.RollButtonHoldHandler.TimePeriod, popup.RollButtonHoldHandler.CallbackOnRelease) = (SecondsToHold, false);

        var price = b.Button<VelButton>(window, ButtonColor.Blue, 136, 88).Named("MultiplierButton")
            .CenteredAt(Align.UpperCenter, -256, -814);
        // Sits on the object of the button itself, but still has to be given the button on the
        // next line.
        popup.SlotMultiplierController = price.Object.Add<SlotMultiplierController>();
        popup.SlotMultiplierController.MultiplierButton = price;
        var breath = b.Slice(window, "counter", 236, 84).CenteredAt(Align.UpperCenter, 306, -814);
        popup.SlotAmount = b.Label(breath, TextStyle.Counter.Sized(25), "", 212, 76).At(Align.MiddleCenter, 0, 1);
        popup.MarketButton = b.PictureButton<VelButton>(window, Pictures.Ui("plus"), 58).Named("MarketButton")
            .CenteredAt(Align.UpperCenter, 456, -814);
    }

    private static void AddSong(Builder b, SlotPopup popup, Component window)
    {
        popup.SlotProgressBar = b.CascadeBar<SlotProgressBar>(window, 570, 44).CenteredAt(Align.UpperCenter, -88, -160);
        var grand = b.Slice(window, "counter", 176, 82).Named("GrandReward").CenteredAt(Align.UpperCenter, 410, -160);
        grand.TakesTouches = true;
        var area = grand.Object.Add<SlotGrandRewardArea>();
        area.GrandRewardButton = grand.Object.Add<VelButton>();
        // Its middle lies 14 left of the edge of the counter, so with a size of 104 it juts out by
        // 66. It takes touches itself because the counter doesn't cover that part.
        b.Picture(grand, Pictures.Ui("reward-chest-closed"), 104).Named("Chest").CenteredAt(Align.MiddleLeft, -14, 2).TakesTouches = true;
        area.Progress = b.Label(grand, TextStyle.Counter.Sized(29).OneLine, "", 110, 36).CenteredAt(Align.MiddleCenter, 26, 17);
        var reward = b.Group(grand, "Reward").Sized(110, 36).CenteredAt(Align.MiddleCenter, 26, -18);
        var icon = b.Picture(reward, null, 34).CenteredAt(Align.MiddleLeft, 34, 0);
        area.Reward = new(reward, icon, b.Label(reward, TextStyle.Counter.Sized(27).Aligned(Align.MiddleLeft).OneLine, "", 50, 34)
            .At(Align.MiddleLeft, 58, 0));
        popup.GrandReward = area;
    }
}
