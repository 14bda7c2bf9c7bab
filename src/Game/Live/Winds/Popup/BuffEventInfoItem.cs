using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Live.Winds.Popup;

/// <summary>An example: so much becomes so much.</summary>
public sealed record BuffExample(RectTransform Field, Image Icon, Label Before, Label After);

/// <summary>The page of one wind.</summary>
public sealed class BuffEventInfoItem : Component
{
    /// <summary>The kinds that stand on the islands of the calendar. The wind fills no others.</summary>
    private static readonly string[] Chests = ["Flotsam", "Keeper"];

    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly IBuffExchangeManager _buffExchangeManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Image BuffIcon { get; set; } = null!; // all of these are set by the template
    public Label Header { get; set; } = null!;
    public Label BuffAmount { get; set; } = null!;
    public Label BuffDescription { get; set; } = null!;
    public ClockParts RemainingTime { get; set; } = null!;
    public RectTransform ExamplesRoot { get; set; } = null!;
    public IReadOnlyList<BuffExample> ExampleParts { get; set; } = [];

    /// <summary>The text that tells its value in words.</summary>
    /// <param name="wind">Its key in <see cref="BuffInfoExchangeMapCollection"/>.</param>
    public static string EffectKeyOf(int wind) => string.Create(CultureInfo.InvariantCulture, $"winds.{wind}.effect");

    public void Initialize(IBuffHandler handler, BuffInfo info, float remainingSeconds)
    {
        handler.SetThumbnailSprite(BuffIcon, info, null);
        Header.Text = handler.GetTitleTranslation(info);
        var inForce = new BuffInfo(info.BuffName, info.BuffParameters, _buffManager.GetBuff(handler.BuffType));
        BuffDescription.Text = handler.GetInfoTranslation(inForce);
        BuffAmount.Text = _buffExchangeManager.FindKey(inForce) is { } key // there are words for usual values only
            ? _localizationManager.GetLocalizedString(EffectKeyOf(key))
            : handler.GetValue(inForce.Value);
        SetRemainingSeconds(remainingSeconds);
        ShowExamples(handler.BuffType);
    }

    private void SetRemainingSeconds(float remainingSeconds)
    {
        RemainingTime.Root.Object.SetActive(remainingSeconds > 0);
        if (remainingSeconds > 0) RemainingTime.Count(remainingSeconds);
    }

    private void ShowExamples(BuffType type)
    {
        var (icon, amounts) = ExamplesOf(type);
        ExamplesRoot.Object.SetActive(amounts.Count > 0);
        for (var i = 0; i < ExampleParts.Count; i++)
        {
            ExampleParts[i].Field.Object.SetActive(i < amounts.Count);
            if (i >= amounts.Count) continue;
            var after = type == BuffType.GiftBoxRewards
                ? _buffManager.Enlarge(type, amounts[i])
                : _buffManager.Reduce(type, (int)amounts[i]);
            ExampleParts[i].Icon.Sprite = Pictures.Icon(icon);
            ExampleParts[i].Before.Text = MathF.Ceiling(amounts[i]).ToString(CultureInfo.InvariantCulture);
            ExampleParts[i].After.Text = after.ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>The picture of what such a wind changes, and some usual prices, or what lies in chests.</summary>
    private (string Icon, IReadOnlyList<float> Amounts) ExamplesOf(BuffType type) => type switch
    {
        BuffType.EnergyRequirement => ("energy", [3, 5, 8]),
        BuffType.GemRequirement => ("gem", [4, 8, 20]),
        BuffType.GiftBoxRewards =>
            ("energy", [.. _mapItemInfoManager.GetEnergyOfEventChests(Chests, _mapEventManager.GetCurrentEventMapName())]),
        _ => ("", []),
    };
}
