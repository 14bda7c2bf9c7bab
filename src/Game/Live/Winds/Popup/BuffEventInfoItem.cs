using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buffs;

namespace BrindleCove.Game.Live.Winds.Popup;

/// <summary>An example: so much becomes so much.</summary>
public sealed record BuffExample(Image Icon, Label Before, Label After);

/// <summary>The page of one wind.</summary>
public sealed class BuffEventInfoItem : Component
{
    /// <summary>For each kind of wind: the picture of what it changes, some usual amounts, and whether those are prices.</summary>
    private static readonly Dictionary<BuffType, (string Icon, int[] Amounts, bool ArePrices)> Examples = new()
    {
        [BuffType.EnergyRequirement] = ("energy", [3, 5, 8], true),
        [BuffType.GemRequirement] = ("gem", [4, 8, 20], true),
        [BuffType.GiftBoxRewards] = ("energy", [10, 20, 40], false),
    };

    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly IBuffExchangeManager _buffExchangeManager = null!;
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
        RemainingTime.Root.Object.SetActive(remainingSeconds > 0);
        if (remainingSeconds > 0) RemainingTime.Count(remainingSeconds);
        ShowExamples(handler.BuffType);
    }

    private void ShowExamples(BuffType type)
    {
        ExamplesRoot.Object.SetActive(Examples.ContainsKey(type));
        if (!Examples.TryGetValue(type, out var examples)) return;
        for (var i = 0; i < ExampleParts.Count; i++)
        {
            var before = examples.Amounts[i];
            var after = examples.ArePrices
                ? _buffManager.Reduce(type, before)
                : (int)MathF.Ceiling((1 + _buffManager.GetBuff(type)) * before);
            ExampleParts[i].Icon.Sprite = Pictures.Icon(examples.Icon);
            ExampleParts[i].Before.Text = before.ToString(CultureInfo.InvariantCulture);
            ExampleParts[i].After.Text = after.ToString(CultureInfo.InvariantCulture);
        }
    }
}
