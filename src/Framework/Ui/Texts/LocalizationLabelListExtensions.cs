/*
 * Passes one key or one set of placeholder values to each label in turn; a null list does nothing.
 */
namespace BrindleCove.Framework.Ui.Texts;

/// <summary>Sets many labels alike.</summary>
public static class LocalizationLabelListExtensions
{
    public static void SetLocalizationTextKey(this IReadOnlyList<LocalizationLabelBase>? labels, string key, params string[]? rpList)
    {
        foreach (var label in labels ?? []) label.SetLocalizationTextKey(key, rpList);
    }

    public static void SetReplacementList(this IReadOnlyList<LocalizationLabelBase>? labels, params string[]? rpList)
    {
        // The labels share this one array, so a later change to it shows at their next refresh.
        foreach (var label in labels ?? []) label.SetReplacementList(rpList);
    }
}
