using BrindleCove.Framework.Program.Notifications;

namespace BrindleCove.Game.Common.Reminders;

/// <summary>A kind of reminder: where it is posted, and what it says.</summary>
public abstract class Reminder : NotificationData
{
    protected Reminder(int id, string profile, int delay) => (Id, Profile, Delay) = (id, profile, delay);

    protected Reminder(int id, string profile, int delay, string key) : this(id, profile, delay) =>
        (TitleText, BodyText) = (key + ".title", key + ".message");

    /// <summary>The same twice in a row would soon be overlooked, so one of several texts is drawn.</summary>
    protected void ChooseText(IReadOnlyDictionary<string, string> messagesByTitle) =>
        (TitleText, BodyText) = messagesByTitle.ElementAt(Chance.Looks.Next(0, messagesByTitle.Count));

    /// <summary>"key.title1" with "key.message1", and so on.</summary>
    protected static Dictionary<string, string> Variants(string key, int count) =>
        Enumerable.Range(1, count).ToDictionary(number => $"{key}.title{number}", number => $"{key}.message{number}");
}
