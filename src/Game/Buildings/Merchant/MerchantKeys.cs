using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Buildings.Merchant.Popup;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>What designers may tune about markets.</summary>
internal static class MerchantKeys
{
    public const string PopupShowHide = "merchant_popup_show_hide";
    public const string OrderPoolGroup = "merchant_pool_remote_config";
    public const string InitialTargetKey = "merchant_initial_progress_target";
    public const string MostPlacesKey = "Merchant.MaxOrderCount.Limit";
    public const string LevelLimitKey = "Merchant.Level.MaxLimit";

    /// <summary>No setting changes this price. Below some 25 minutes it is no lower than for other waits, from there on it is.</summary>
    public static readonly GemSkipPrice NextCustomerPrice = new(0.074343f, 0.457939f, 0.77223f, FreeSeconds: 0);

    public static int InitialTarget(ConfigurationManager settings) => settings.GetIntConfiguration(InitialTargetKey, 300);

    /// <summary>Players above it are served as if they had this level.</summary>
    public static int LevelLimit(ConfigurationManager settings) => settings.GetIntConfiguration(LevelLimitKey, 100);
    public static int ChestEnergy(ConfigurationManager settings) =>
        settings.GetIntConfiguration("Merchant.Energy.Progress.Reward.Const", 100);

    /// <summary>Without any, the time for one chest after the other would end within the same call.</summary>
    public static float ChestSeconds(ConfigurationManager settings) =>
        MathF.Max(1, settings.GetFloatConfiguration("Merchant.Reward.DurationInSeconds", 43200));
    public static float PackingSeconds(ConfigurationManager settings) =>
        settings.GetFloatConfiguration("Merchant.OrderSend.DurationInSeconds", 5);
    public static int AdPauseSeconds(ConfigurationManager settings) => settings.GetIntConfiguration("merchant_ad_remove_cooldown", 21600);

    /// <summary>How many places the board has: one at least, or the lessons there could never end.</summary>
    public static int Places(ConfigurationManager settings, int level) => Math.Max(1, Math.Min(
        (int)MathF.Floor(
            (settings.GetFloatConfiguration("Merchant.MaxOrderCount.Multiplier", 0.3f) * level)
            + settings.GetFloatConfiguration("Merchant.MaxOrderCount.Step", 2)),
        settings.GetIntConfiguration(MostPlacesKey, MerchantTemplates.MostPlaces)));

    /// <summary>How long the next customer is on the way, more or less.</summary>
    public static float UsualWaitSeconds(ConfigurationManager settings, int level) => MathF.Floor(
        MathF.Pow(settings.GetFloatConfiguration("Merchant.OrderDelete.Duration.Multiplier", 1.5f) * level,
            settings.GetFloatConfiguration("Merchant.OrderDelete.Duration.Pow", 2.1f))
        + settings.GetIntConfiguration("Merchant.OrderDelete.Duration.Base", 30));

    /// <summary>The same for one customer. Whole steps of five seconds.</summary>
    public static int DrawWaitSeconds(ConfigurationManager settings, int level)
    {
        var usual = UsualWaitSeconds(settings, level);
        var drawn = Chance.Play.Next(
            usual * settings.GetFloatConfiguration("Merchant.OrderDelete.Duration.MinMargin", 0.8f),
            usual * settings.GetFloatConfiguration("Merchant.OrderDelete.Duration.MaxMargin", 1.2f));
        return (int)drawn / 5 * 5;
    }

    /// <summary>Orders until the next one that pays energy.</summary>
    public static int DrawEnergyCounter(ConfigurationManager settings) => Draw(
        settings.GetIntConfiguration("Merchant.Energy.Order.Counter.Min", 3),
        settings.GetIntConfiguration("Merchant.Energy.Order.Counter.Max", 6));

    public static int GetEnergyRewardValue(ConfigurationManager settings) => Draw(
        settings.GetIntConfiguration("Merchant.Energy.Reward.Min", 1), settings.GetIntConfiguration("Merchant.Energy.Reward.Max", 2));

    private static int Draw(int min, int below) => below > min ? Chance.Play.Next(min, below) : min;
}
