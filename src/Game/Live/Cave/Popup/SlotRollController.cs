using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>
/// The mouth of the cave. A word travels in, somebody looks up, and all that comes back washes out at once: what it is has long been
/// decided.
/// </summary>
public sealed class SlotRollController : Component
{
    internal const string EchoSound = "slotReelStop";

    private const float SecondsOfWord = 0.55f;
    private const float SecondsToLookUp = 0.4f;
    private const float SecondsOfEcho = 0.9f;
    private const float SecondsToBlink = 0.12f;
    private const float SecondsToDarken = 0.25f;
    private const float LoudWord = 1.5f;
    private const float FarWord = 0.12f;
    private const string WordPrefix = "cave.word.";
    private const float ShortestLook = 1.6f;
    private const float LongestLook = 4.5f;

    /// <summary>Where one, two or three things come to lie, beside and over each other as the water leaves them.</summary>
    private static readonly Vector2[][] Places =
        [[new(0, -52)], [new(-74, -66), new(68, -38)], [new(-92, -56), new(88, -66), new(4, 26)]];

    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private Routine? _looks;

    public CaveHollow Mouth { get; set; } = null!; // this and the following: set by the template
    public IReadOnlyList<SlotLayoutController> Layouts { get; set; } = [];

    /// <summary>What is called.</summary>
    public CanvasGroup Word { get; set; } = null!;
    public Label WordText { get; set; } = null!;

    /// <param name="last">What the cave answered last time; none: nobody has called yet.</param>
    public void Init(IReadOnlyList<SlotRewardInfo>? last)
    {
        Word.Object.SetActive(false);
        Mouth.Darkness = 1;
        foreach (var echo in Layouts) echo.Empty();
        if (last?.Count == Layouts.Count) PlaceLoadedRollItems(last);
    }

    /// <summary>All has been heard. It grows dark, and somebody looks who is still there.</summary>
    public void Rest()
    {
        Darken();
        _looks?.Stop();
        _looks = StartRoutine(LookOut());
    }

    public IReadOnlyList<SlotRewardInfo> GetCurrentStates() =>
        [.. Layouts.Select(layout => layout.GetWinnerInfo()).OfType<SlotRewardInfo>()];

    /// <summary>Where it has come out first.</summary>
    public Vector3 FindPlace(ExchangeData reward) =>
        (Layouts.FirstOrDefault(layout => layout.GetWinnerInfo()?.Reward.GetTuple().IsSameType(reward) == true)
            ?? Layouts[Layouts.Count / 2]).Winner.Transform.Position;

    /// <summary>Ends when all has come.</summary>
    public IEnumerator RollForWinners(SlotCall call)
    {
        _looks?.Stop();
        SendWord(call.Multiplier > 1 ? LoudWord : 1);
        Darken();
        yield return Wait.Seconds(SecondsOfWord);
        if (call.Rewards.Count > 0) OpenEyes(); // else there is only a draught
        yield return Wait.Seconds(SecondsToLookUp);
        Tween.Kill(Mouth);
        Mouth.Eyes = 0;
        Tween.Value(0f, 1f, SecondsOfEcho, share => (Mouth.Darkness, Mouth.Wave) = (1 - share, share)).On(Mouth);
        SetWinnerRollItems(call.Picks, (echo, pick, place) => echo.RollForWinner(pick, place));
        _soundManager.PlaySoundIfExists(EchoSound);
        yield return Wait.Seconds(SecondsOfEcho);
    }

    private void PlaceLoadedRollItems(IReadOnlyList<SlotRewardInfo> loadedRewards)
    {
        Mouth.Darkness = 0;
        SetWinnerRollItems(loadedRewards, (echo, pick, place) => echo.SetWinnerInfo(pick, place));
    }

    /// <summary>Of several alike one is seen, and of what nobody gets nothing.</summary>
    private void SetWinnerRollItems(IReadOnlyList<SlotRewardInfo> picks, Action<SlotLayoutController, SlotRewardInfo, Vector2?> lay)
    {
        var gifts = picks.Where(pick => pick.GetAmount(picks.Count(pick.Equals)) > 0).Distinct().ToList();
        var shown = 0;
        for (var i = 0; i < Layouts.Count; i++)
        {
            var isSeen = gifts.Contains(picks[i]) && !picks.Take(i).Contains(picks[i]);
            lay(Layouts[i], picks[i], isSeen ? Places[gifts.Count - 1][shown++] : null);
        }
    }

    private void Darken()
    {
        foreach (var echo in Layouts) echo.Sink();
        Tween.Kill(Mouth); // somebody may just be blinking
        (Mouth.Eyes, Mouth.Wave) = (0, 0);
        if (Mouth.Darkness < 1) Tween.Value(Mouth.Darkness, 1f, SecondsToDarken, darkness => Mouth.Darkness = darkness).On(Mouth);
    }

    private IEnumerator LookOut()
    {
        yield return Wait.Seconds(ShortestLook / 2);
        OpenEyes();
        while (true)
        {
            yield return Wait.Seconds(Chance.Looks.Next(ShortestLook, LongestLook));
            Tween.Value(1f, 0.1f, SecondsToBlink, eyes => Mouth.Eyes = eyes).On(Mouth).OnComplete(OpenEyes);
        }
    }

    private void OpenEyes() => Tween.Value(0f, 1f, SecondsToBlink, eyes => Mouth.Eyes = eyes).On(Mouth);

    private void SendWord(float size)
    {
        if (_localizationManager.GetLocalizationKeysWithPrefix(WordPrefix) is { Count: > 0 } words)
            WordText.Text = _localizationManager.GetLocalizedString(words[Chance.Looks.Next(0, words.Count)]);
        Word.Object.SetActive(true);
        Word.Transform.LocalScale = new(size);
        Word.Transform.ScaleTo(FarWord, SecondsOfWord).Eased(Ease.InSine);
        Word.Alpha = 1;
        Word.FadeTo(0, SecondsOfWord).Eased(Ease.InQuad).On(Word).OnComplete(() => Word.Object.SetActive(false));
    }
}
