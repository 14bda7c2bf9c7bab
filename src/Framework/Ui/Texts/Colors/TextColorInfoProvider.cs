/*
 * Gives labels the colour that fits their meaning, from a collection loaded once while the service
 * starts. A label is coloured only at the moment of the call, so whoever changes what it says must
 * call again.
 */
using System.Collections;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Ui.Texts.Colors;

/// <summary>Colours texts by what they say.</summary>
public sealed class TextColorInfoProvider : Service
{
    public const string TEXT_COLOR_COLLECTION_PATH = "TextColorInfos/TextColorInfos";

    public TextColorInfoCollection infoCollection { get; private set; } = new(); // filled before it is Ready

    /// <summary>
    /// Only colour and outline are replaced, the rest of the style stays. The coloured cases clear
    /// the outline, or a label that was white before would keep its line. White and any unlisted
    /// value share the last case.
    /// </summary>
    public void SetTextColor(Label text, TextColorType type) => text.Style = type switch
    {
        TextColorType.Red => text.Style with { Color = infoCollection.redColor, Outline = default },
        TextColorType.Green => text.Style with { Color = infoCollection.greenColor, Outline = default },
        TextColorType.DefaultBrown => text.Style with { Color = infoCollection.brownColor, Outline = default },
        _ => text.Style with { Color = Color.White, Outline = Ink.Line(infoCollection.standartOutline) },
    };

    protected override IEnumerator InitializeManager()
    {
        // Must come before SetManagerReady, or others could still read the built-in colours.
        infoCollection = JsonSupport.LoadFromResources<TextColorInfoCollection>(TEXT_COLOR_COLLECTION_PATH);
        SetManagerReady();
        yield break;
    }
}
