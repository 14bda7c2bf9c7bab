namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>The keys of what players are asked about their saves and accounts.</summary>
public static class QuestionTexts
{
    /// <summary>The beginning of all of them. Some go on with the kind of account.</summary>
    public const string Vendor = "ui.popup.confirmation.vendor.";
    public const string Connection = Vendor + "connection.";
    public const string Accept = Connection + "choose.button.ok";
    public const string Decline = Connection + "choose.button.no";
    public const string Understood = Connection + "button.ok";
}
