/*
 * Exercises InputField and LetterField through what a player does: taps, drags, keys, typed and
 * composed text, the wheel and the clipboard. Each test puts one field on a Board and gives it a
 * label; some add a caret, which the field can do without. A tap or Focus brings the keyboard, and
 * what is typed then goes to that field. Results are read from Text, from the label's position,
 * which moves when the text is too long, and from the caret's. Events that are reported to the
 * window by hand need a frame before they show.
 */
using BrindleCove.Tests.Engine.Pointers;

namespace BrindleCove.Tests.Engine.UI;

public sealed class TextFieldTests
{
    private const string LongText = "one two three four five six seven eight nine ten";
    /// <summary>
    /// The tests create their field at these same coordinates, so a tap here meets it.
    /// </summary>
    private static readonly Vector2 Place = new(200, 300);

    [Fact]
    public void A_text_field_takes_what_is_typed_while_it_has_the_keyboard()
    {
        using var board = new Board();
        var field = board.Square<InputField>("a", 200, 300);
        field.TextLabel = new SceneObject("text", field.Transform).Add<Label>();
        // Counts UTF-16 units and holds for text that is set by code, too: "by hand" is cut to "by
        // han".
        field.CharacterLimit = 6;
        field.Changed.Add(text => board.Stage.Note(text));
        field.Submitted.Add(text => board.Stage.Note($"sent {text}"));
        field.EndEdit.Add(text => board.Stage.Note($"left {text}"));

        var game = board.Stage.Game;
        field.Text = "by hand";
        // Empties the field without raising Changed, so the story has no entry for it.
        field.SetQuietly("");
        game.Type("nobody hears");
        game.Finger.Tap(Place);
        Assert.True(game.Window.TakesText);
        game.Type("<b>");
        // The caret stands behind '>'. Left puts it before that sign, and Backspace then takes the
        // 'b'.
        game.Press(Key.Left);
        game.Press(Key.Backspace);
        // "<>" uses two of the six units, and two foxes fill the other four.
        game.Type("🦊🦊🦊"); // each is two units long, so the third and half of the second are too much
        game.Press(Key.Escape);
        Assert.False(Input.KeyHeld(Key.Escape));
        // Each Type counts as one change, however many letters it has. Escape ends the edit
        // without Submitted, or the story would hold a "sent".
        Assert.Equal("by han, <b>, <>, <🦊🦊>, left <🦊🦊>", board.Stage.Story);
        Assert.Equal("<🦊🦊>", field.TextLabel.PlainText);
    }

    /// <summary>Else Escape would close the window around the field, too, and Enter would accept what the window asks next.</summary>
    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.Enter)]
    public void A_key_that_stays_down_after_it_has_left_a_text_field_means_nothing_else(Key key)
    {
        using var board = new Board();
        var field = board.Square<InputField>("a", 200, 300);
        field.TextLabel = new SceneObject("text", field.Transform).Add<Label>();
        var game = board.Stage.Game;
        game.Finger.Tap(Place);

        // Reported by hand, as the key has to stay down over several frames.
        game.Window.Report(new PlatformEvent.KeyChanged(key, Down: true, Repeated: false, Control: false));
        game.Frames(1);
        Assert.False(field.IsFocused);
        // A held key is reported again and again. The field no longer has the keyboard, so nothing
        // in it can catch the repeat, and still the game must not take it for a new press.
        game.Window.Report(new PlatformEvent.KeyChanged(key, Down: true, Repeated: true, Control: false));
        game.Frames(1);
        Assert.False(Input.KeyDown(key));
        game.Window.Report(new PlatformEvent.KeyChanged(key, Down: false, Repeated: false, Control: false));
        game.Press(key);
        Assert.False(Input.KeyHeld(key));
    }

    /// <summary>As the one of a window that is still on its way in, or of a chat that is closed for a while.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_text_field_that_was_clicked_while_it_was_locked_or_was_hidden_can_have_the_keyboard(bool isGivenByCode)
    {
        using var board = new Board();
        var field = board.Square<InputField>("a", 200, 300);
        field.TextLabel = new SceneObject("text", field.Transform).Add<Label>();
        var group = board.Canvas.Object.Add<CanvasGroup>();
        // Locks the field through the group above it; the field itself is not changed.
        group.Interactable = false;
        board.Stage.Game.Finger.Tap(Place);
        Assert.False(field.IsFocused);
        group.Interactable = true;
        if (isGivenByCode) field.Focus();
        else board.Stage.Game.Finger.Tap(Place);
        Assert.True(field.IsFocused);

        field.Object.SetActive(false);
        // A hidden field must give up the keyboard both in its own state and in EventSystem, or
        // typing would go on into something that nobody sees.
        Assert.Equal((false, null), (field.IsFocused, EventSystem.Focused));

        field.Object.SetActive(true);
        board.Stage.Game.Finger.Tap(Place);
        board.Stage.Game.Type("back");
        Assert.Equal("back", field.Text);
    }

    [Fact]
    public void A_letter_has_lines_and_can_be_chosen_as_a_whole()
    {
        using var board = new Board();
        var field = board.Square<LetterField>("a", 200, 300);
        field.TextLabel = new SceneObject("text", field.Transform).Add<Label>();
        field.Caret = new SceneObject("caret", field.Transform).Add<Image>();

        var game = board.Stage.Game;
        game.Finger.Tap(Place);
        game.Type("Dear all,");
        game.Press(Key.Enter);
        game.Press(Key.Enter);
        game.Type("hello");
        Assert.Equal("Dear all,\n\nhello", field.Text);
        // With the whole text chosen, what is typed next replaces it instead of joining it.
        PressWithControl(Key.A);
        game.Type("Bye");
        Assert.Equal("Bye", field.Text);

        PressWithControl(Key.A);
        PressWithControl(Key.X);
        Assert.Equal("", field.Text);
        PressWithControl(Key.X); // nothing is chosen, and what was cut stays
        PressWithControl(Key.C); // nor is there anything to copy
        PressWithControl(Key.V);
        // The first paste leaves nothing chosen, so the second goes behind it and doesn't replace
        // it.
        PressWithControl(Key.V);
        Assert.Equal("ByeBye", field.Text);
        // Nothing is chosen at this point, and the whole text is copied.
        PressWithControl(Key.C);
        Assert.Equal("ByeBye", game.Window.Clipboard);

        void PressWithControl(Key key)
        {
            // The release is never reported. Repeated: false is what makes each call a new press,
            // also for the same key twice in a row.
            game.Window.Report(new PlatformEvent.KeyChanged(key, Down: true, Repeated: false, Control: true));
            game.Frames(1);
        }
    }

    [Theory]
    [InlineData(false, "one two three")]
    [InlineData(true, "one\ntwo three\n")]
    public void Words_that_are_pasted_from_several_lines_or_a_table_stay_apart(bool isLetter, string text)
    {
        using var board = new Board();
        var field = isLetter ? AddNarrowField<LetterField>(board, wraps: true) : AddNarrowField<InputField>(board, wraps: false);
        field.Focus();
        // Holds a line end, a tab, and a line end with nothing behind it. InputField makes spaces
        // of the first two and drops the last. LetterField keeps both line ends as a plain \n, and
        // only the tab becomes a space.
        board.Stage.Game.Window.Clipboard = "one\r\ntwo\tthree\r\n";
        board.Stage.Game.Window.Report(new PlatformEvent.KeyChanged(Key.V, Down: true, Repeated: false, Control: true));
        board.Stage.Game.Frames(1);
        Assert.Equal(text, field.Text);
    }

    [Theory]
    [InlineData(Key.Backspace, "!")]
    [InlineData(Key.Delete, "!")]
    [InlineData(Key.Left, "Dea!r")]
    [InlineData(Key.End, "Dear!")]
    public void Of_the_keys_only_two_delete_a_text_that_is_chosen_as_a_whole(Key key, string text)
    {
        using var board = new Board();
        var field = AddNarrowField<InputField>(board, wraps: false);
        field.Text = "Dear";
        field.Focus();
        field.ChooseAll();
        // Backspace and Delete remove the whole choice. Left and End only drop it and move from
        // the end of the text: Left goes back by one, so '!' lands before the 'r'.
        board.Stage.Game.Press(key);
        board.Stage.Game.Type("!");
        Assert.Equal(text, field.Text);
    }

    /// <summary>A line's end isn't drawn, but one can write there.</summary>
    [Fact]
    public void The_caret_stands_where_the_next_letter_comes()
    {
        using var board = new Board();
        var field = AddNarrowField<LetterField>(board, wraps: true);

        var game = board.Stage.Game;
        game.Finger.Tap(Place);
        game.Type("ab");
        var endOfLine = field.Caret!.Transform.LocalPosition;
        game.Press(Key.Enter);
        var emptyLine = field.Caret.Transform.LocalPosition;
        game.Press(Key.Enter);
        game.Type("cd");
        // The text is "ab\n\ncd" with the caret at 6. Three steps back lead to 3, the empty line,
        // and the fourth below leads to 2, behind the 'b'.
        for (var i = 0; i < 3; i++) game.Press(Key.Left);
        Assert.Equal(emptyLine, field.Caret.Transform.LocalPosition);
        game.Press(Key.Left);
        Assert.Equal(endOfLine, field.Caret.Transform.LocalPosition);

        game.Press(Key.End);
        // There is no letter 30 units beyond the end of the first line, so the tap has to settle
        // on that line's end.
        var besideLine = field.Transform.ToWorld(endOfLine + new Vector3(30, 0, 0));
        game.Finger.Tap(new(besideLine.X, besideLine.Y));
        game.Type("!");
        Assert.Equal("ab!\n\ncd", field.Text);
    }

    [Fact]
    public void The_keys_go_from_line_to_line_and_to_its_ends()
    {
        using var board = new Board();
        var field = board.Square<InputField>("a", 200, 300);
        // At size 20 only "one two" fits into 90. "three" goes to a second line, though the text
        // holds no line end.
        field.TextLabel = new SceneObject("text", field.Transform).Add<Label>().Sized(90, 90);
        field.TextLabel.Style = new TextStyle { Size = 20, Align = Align.UpperLeft };
        var game = board.Stage.Game;
        game.Finger.Tap(Place);
        game.Type("one two three");
        game.Press(Key.Up);
        // The end of a wrapped line lies before the space at which it was cut, so '!' comes
        // directly behind "two" and the space stays in the text.
        game.Press(Key.End);
        game.Type("!");
        game.Press(Key.Down);
        game.Press(Key.Home);
        game.Type("+");
        Assert.Equal("one two! +three", field.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_click_into_a_text_that_is_longer_than_its_field_meets_the_word_that_is_seen_there(bool wraps)
    {
        using var board = new Board();
        var field = AddNarrowField<InputField>(board, wraps);
        field.SetQuietly(LongText);
        // Index 4 is the 't' of "two". A point just inside its left edge puts the caret before it,
        // and ToWorld takes in how far the label has been moved.
        var letter = field.TextLabel.MeasureCharacters()[4];
        var place = field.TextLabel.Transform.ToWorld(new(letter.Left + 1, letter.Baseline + 5, 0));
        board.Stage.Game.Finger.Tap(new(place.X, place.Y));
        board.Stage.Game.Type("+");
        Assert.Equal(LongText.Insert(4, "+"), field.Text);
    }

    /// <summary>The long one had been moved, so that its end could be seen.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_short_text_is_seen_in_the_place_of_a_long_one(bool wraps)
    {
        using var board = new Board();
        var field = AddNarrowField<InputField>(board, wraps);
        var start = field.TextLabel.Transform.LocalPosition;
        board.Stage.Game.Finger.Tap(Place);
        board.Stage.Game.Type(LongText);
        board.Stage.Game.Press(Key.Escape);
        // Leaving the field with Escape doesn't scroll the text back.
        Assert.NotEqual(start, field.TextLabel.Transform.LocalPosition);
        field.SetQuietly("1;3;5");
        // No frame runs after SetQuietly, so the label has to return at once, even without the
        // keyboard.
        Assert.Equal(start, field.TextLabel.Transform.LocalPosition);
    }

    /// <summary>Else they would delete what they can't see.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_shortens_a_long_text_sees_as_much_of_the_rest_as_there_is_room_for(bool wraps)
    {
        using var board = new Board();
        var field = AddNarrowField<InputField>(board, wraps);
        var start = field.TextLabel.Transform.LocalPosition;
        board.Stage.Game.Finger.Tap(Place);
        board.Stage.Game.Type(LongText);
        var end = field.Caret!.Transform.LocalPosition;
        // 2 is half the width of the caret, which has to lie within the field as a whole.
        Assert.True(end.X + 2 <= field.RectTransform.Rect.XMax, "nobody sees where the next letter comes");
        for (var i = 0; i < 6; i++) board.Stage.Game.Press(Key.Backspace);
        var caret = field.Caret.Transform.LocalPosition;
        // As long as there is hidden text before the visible part, deleting pulls it into view.
        // The caret therefore keeps its height when the text wraps, and its distance from the side
        // when it doesn't.
        Assert.Equal(wraps ? end.Y : end.X, wraps ? caret.Y : caret.X, 0.01f);
        while (field.Text.Length > "one two".Length) board.Stage.Game.Press(Key.Backspace);
        // "one two" fits as a whole, so nothing may stay scrolled.
        Assert.Equal(start, field.TextLabel.Transform.LocalPosition);
    }

    [Fact]
    public void A_letter_can_be_read_once_more_with_the_wheel_or_a_finger()
    {
        using var board = new Board();
        var (field, game) = (AddNarrowField<LetterField>(board, wraps: true), board.Stage.Game);
        var start = field.TextLabel.Transform.LocalPosition;
        field.SetQuietly(LongText);
        game.Finger.Drag(Place, Place + new Vector2(0, 40));
        Assert.NotEqual(start, field.TextLabel.Transform.LocalPosition);
        Assert.False(field.IsFocused); // who only reads needs no keyboard
        field.SetQuietly("");
        game.Finger.Tap(Place);
        game.Type(LongText);
        var (end, caret) = (field.TextLabel.Transform.LocalPosition, field.Caret!.Transform.LocalPosition);
        // However far the wheel would go, the label must stop exactly where it began. The same
        // number of notches back must stop at the end.
        Turn(notches: 9);
        Assert.Equal(start, field.TextLabel.Transform.LocalPosition);
        Assert.Equal(caret - end, field.Caret.Transform.LocalPosition - start); // it stays behind the last word
        Turn(notches: -9);
        Assert.Equal(end, field.TextLabel.Transform.LocalPosition);

        game.Type(" eleven");
        // Read again, because the longer text may have moved the label further.
        end = field.TextLabel.Transform.LocalPosition;
        game.Finger.Drag(Place, Place - new Vector2(0, 40));
        Assert.True(field.TextLabel.Transform.LocalPosition.Y < end.Y);
        game.Type("!"); // where the caret was, and it is seen again
        Assert.Equal((LongText + " eleven!", end), (field.Text, field.TextLabel.Transform.LocalPosition));

        void Turn(int notches)
        {
            game.Window.Report(new PlatformEvent.Wheel(new(0, notches), Place));
            game.Frames(1);
        }
    }

    [Fact]
    public void A_click_into_a_short_letter_places_the_caret_even_if_the_hand_slips()
    {
        using var board = new Board();
        var (field, game) = (AddNarrowField<LetterField>(board, wraps: true), board.Stage.Game);
        game.Finger.Tap(Place);
        game.Type("one two");
        var letter = field.TextLabel.MeasureCharacters()[4];
        var place = field.TextLabel.Transform.ToWorld(new(letter.Left + 1, letter.Baseline + 5, 0)).AsVector2();
        // A single line has nowhere to scroll to, so this drag of 15 counts as a tap on the
        // letter.
        game.Finger.Drag(place, place - new Vector2(0, 15));
        game.Type("+");
        Assert.Equal("one +two", field.Text);
    }

    /// <summary>Such as the signs of a language that has too many for its keys.</summary>
    [Fact]
    public void What_is_still_being_composed_is_seen_before_the_caret()
    {
        using var board = new Board();
        var (field, game) = (AddNarrowField<InputField>(board, wraps: false), board.Stage.Game);
        game.Finger.Tap(Place);
        game.Type(LongText);
        game.Window.Report(new PlatformEvent.TextEditing("eleven"));
        game.Frames(1);
        // Taken before the text is committed. Composed signs must take the same room and push the
        // caret as far as typed ones, or the text would jump when they are accepted.
        var composed = (field.TextLabel.Transform.LocalPosition, field.Caret!.Transform.LocalPosition);
        game.Type("eleven");
        Assert.Equal((field.TextLabel.Transform.LocalPosition, field.Caret.Transform.LocalPosition), composed);
    }

    /// <summary>An accent comes so, too, before its letter. Nobody who writes over a name wants to see both.</summary>
    [Fact]
    public void What_is_composed_takes_the_place_of_the_chosen_text_at_once()
    {
        using var board = new Board();
        var (field, game) = (AddNarrowField<InputField>(board, wraps: false), board.Stage.Game);
        game.Finger.Tap(Place);
        game.Type("Juno");
        field.ChooseAll();
        game.Window.Report(new PlatformEvent.TextEditing("´"));
        game.Frames(1);
        // Looks at the label, not at the field's Text: the old name has to vanish from view as
        // soon as composing begins.
        Assert.Equal("´", field.TextLabel.Text);
        game.Type("é");
        Assert.Equal("é", field.Text);
    }

    /// <summary>The signs before it are seen, but don't belong to the text yet.</summary>
    [Fact]
    public void A_click_behind_what_is_still_being_composed_meets_the_letter_that_is_seen_there()
    {
        using var board = new Board();
        var (field, game) = (AddNarrowField<InputField>(board, wraps: false), board.Stage.Game);
        game.Finger.Tap(Place);
        game.Type("abcd");
        game.Press(Key.Home);
        game.Window.Report(new PlatformEvent.TextEditing("xy"));
        game.Frames(1);
        // The label shows "xyabcd", so index 4 is the 'c'. Less the two composed signs that is 2
        // in the text, where '+' goes. "xy" itself is gone after the tap.
        var letter = field.TextLabel.MeasureCharacters()["xyab".Length];
        game.Finger.Tap(field.TextLabel.Transform.ToWorld(new(letter.Left + 1, letter.Baseline + 5, 0)).AsVector2());
        game.Type("+");
        Assert.Equal("ab+cd", field.Text);
    }

    /// <summary>In the text it is several characters, and what is typed or cut between them would break it.</summary>
    [Theory]
    [InlineData("🦊")]
    [InlineData("❤️")]
    [InlineData("🇩🇪")]
    [InlineData("👩‍🌾")]
    public void A_picture_in_a_text_is_never_taken_apart(string picture)
    {
        using var board = new Board();
        var field = board.Square<InputField>("a", 200, 300);
        field.TextLabel = new SceneObject("text", field.Transform).Add<Label>().Sized(90, 90);
        var game = board.Stage.Game;
        game.Finger.Tap(Place);
        game.Type(picture + "b");
        // Each UTF-16 unit has its own box, two for the fox and five for the farmer, so the first
        // and the last box together span the picture.
        var boxes = field.TextLabel.MeasureCharacters()[..picture.Length];
        var (left, right) = (boxes[0].Left, boxes[^1].Right);
        // At 0.8 of the width the right edge is the nearer one, so the caret must go behind the
        // whole picture and not between its units.
        var place = field.TextLabel.Transform.ToWorld(new(left + ((right - left) * 0.8f), boxes[0].Baseline, 0));
        game.Finger.Tap(new(place.X, place.Y));
        game.Type("!");
        Assert.Equal(picture + "!b", field.Text);

        // One step passes the '!', and one Backspace then has to take all units of the picture.
        // Further down, Left and Delete do the same from the other side.
        game.Press(Key.Left);
        game.Press(Key.Backspace);
        Assert.Equal("!b", field.Text);
        game.Type(picture);
        game.Press(Key.Left);
        game.Press(Key.Delete);
        Assert.Equal("!b", field.Text);
        // "abc" and the picture are one unit over this limit. To cut just that unit would leave a
        // broken picture, so the whole one goes.
        field.CharacterLimit = 2 + picture.Length;
        field.Text = "abc" + picture;
        Assert.Equal("abc", field.Text);
    }

    /// <summary>Of a text in lines it shows four.</summary>
    private static T AddNarrowField<T>(Board board, bool wraps) where T : InputField
    {
        // LongText is too long for the label of 90 x 90 in either mode: without wrapping it runs
        // out at the side, with wrapping below the last line. The scrolling tests depend on that.
        var field = board.Square<T>("a", 200, 300);
        field.TextLabel = new SceneObject("text", field.Transform).Add<Label>().Sized(90, 90);
        field.TextLabel.Style = new TextStyle { Size = 20, Align = Align.UpperLeft, Wraps = wraps };
        field.Caret = new SceneObject("caret", field.Transform).Add<Image>().Sized(4, 20);
        return field;
    }
}
