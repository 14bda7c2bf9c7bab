namespace BrindleCove.Framework.Ui.Kit.Amounts;

/// <summary>How many there are, beside a picture that stands for one.</summary>
public static class CountText
{
    /// <summary>"x3"; nothing for a single one.</summary>
    public static string Of(int count) => count > 1 ? $"x{count}" : "";
}
