using BrindleCove.Framework.Content.Configuration;

namespace BrindleCove.Game.Company.Clans.Help;

/// <summary>What things cost and bring in clans, and how long they last.</summary>
internal sealed class ClanTuning(ConfigurationManager configuration)
{
    // The backend has limits of its own for these, and refuses every request that goes beyond them.
    internal const string MessageDurationKey = "Clan.Request.Message.Duration";
    internal const string TriggerCooldownKey = "Clan.Request.Trigger.Cooldown";
    internal const string HelpAmountKey = "Clan.Help.Count";
    internal const string MaxRequestAmountKey = "Clan.Max.Request.Amount";

    /// <summary>Seconds that a request for energy stands.</summary>
    public int MessageDuration { get; } = configuration.GetIntConfiguration(MessageDurationKey, 172_800);

    /// <summary>Seconds until the player may ask again.</summary>
    public int TriggerCooldown { get; } = configuration.GetIntConfiguration(TriggerCooldownKey, 21_600);
    public int HelpAmount { get; } = configuration.GetIntConfiguration(HelpAmountKey, 10);
    public int MaxRequestAmount { get; } = configuration.GetIntConfiguration(MaxRequestAmountKey, 60);
    public int HelpReward { get; } = configuration.GetIntConfiguration("Clan.Help.Reward", 50);
    public int JoinReward { get; } = configuration.GetIntConfiguration("Clan.Join.Reward", 500);
    public int CreateGold { get; } = configuration.GetIntConfiguration("Clan.Create.Price", 700);
    public int EditGold { get; } = configuration.GetIntConfiguration("Clan.Name.Edit.Price", 50);
    public int AllowedLastSocialActivityTime { get; } =
        configuration.GetIntConfiguration("Clan.Allowed.Last.Social.Activity.Time", 172_800);
    public int AllowedLastActivityTime { get; } = configuration.GetIntConfiguration("Clan.Allowed.Last.Activity.Time", 604_800);
}
