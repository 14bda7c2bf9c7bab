using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Company.Friends.Gifts.Popup;

/// <summary>The frame for a question among friends. Whoever asks one fills it.</summary>
public sealed class SocialRequestPopup : BrcBasePopup;
