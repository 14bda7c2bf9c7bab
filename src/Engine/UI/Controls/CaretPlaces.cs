using System.Numerics;
using BrindleCove.Engine.UI.Text;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>Where a caret can stand in a text: at half the height of a line, in the space of the label.</summary>
internal static class CaretPlaces
{
    public const float MiddleOfLetters = 0.35f; // above the baseline, in font sizes as the next one
    public const float MiddleOfLine = 0.6f; // below its upper edge

    /// <summary>Before a character, or behind the last one.</summary>
    public static Vector2 Of(Label label, int character)
    {
        var (boxes, size, area) = (label.MeasureCharacters(), label.Style.Size, label.RectTransform.Rect);
        if (boxes.Length == 0) return new(area.X, area.YMax - (size * MiddleOfLine));
        var box = boxes[Math.Min(character, boxes.Length - 1)];
        return new(character < boxes.Length ? box.Left : box.Right, box.Baseline + (size * MiddleOfLetters));
    }

    /// <summary>The character before which a caret at that place would stand.</summary>
    public static int CharacterAt(Label label, Vector2 place)
    {
        var boxes = label.MeasureCharacters();
        if (boxes.Length == 0) return 0;

        // Of the line that lies nearest.
        var line = boxes.MinBy(box => Math.Abs(box.Baseline + (label.Style.Size * MiddleOfLetters) - place.Y)).Baseline;
        var found = Array.FindIndex(boxes, box => box.Baseline == line && place.X < (box.Left + box.Right) / 2);
        if (found >= 0) return found;

        // Behind the blank that ends a line, the next one begins.
        var last = Array.FindLastIndex(boxes, box => box.Baseline == line);
        return last + 1 < boxes.Length && char.IsWhiteSpace(label.PlainText[last]) ? last : last + 1;
    }
}
