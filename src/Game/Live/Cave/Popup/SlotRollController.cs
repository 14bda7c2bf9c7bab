using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>
/// The three hollows. A word travels in, and they answer one after the other with what has long been decided. In between, whoever lives
/// there looks out of one of them.
/// </summary>
public sealed class SlotRollController : Component
{
    private const float SecondsOfWord = 0.55f;
    private const float SecondsBetweenEchoes = 0.36f;

    /// <summary>Two are alike: the last one takes its time.</summary>
    private const float SecondsOfSuspense = 0.5f;
    private const float SecondsToSettle = 0.3f;
    private const float LoudWord = 1.5f;
    private const float FarWord = 0.12f;
    private const string WordPrefix = "cave.word.";
    private const float ShortestLook = 1.6f;
    private const float LongestLook = 4.5f;

    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private Routine? _looks;

    /// <summary>From left to right.</summary>
    public IReadOnlyList<SlotLayoutController> Layouts { get; set; } = []; // this and the following: set by the template

    /// <summary>What is called.</summary>
    public CanvasGroup Word { get; set; } = null!;
    public Label WordText { get; set; } = null!;

    /// <param name="last">What the cave answered last time; none: nobody has called yet.</param>
    public void Init(IReadOnlyList<SlotRewardInfo>? last)
    {
        Word.Object.SetActive(false);
        for (var i = 0; i < Layouts.Count; i++)
        {
            if (last?.Count == Layouts.Count) Layouts[i].Place(last[i], IsGift(last[i], last));
            else Layouts[i].Empty();
        }
    }

    /// <summary>All has been heard. It grows dark, and somebody looks who is still there.</summary>
    public void Rest()
    {
        foreach (var hollow in Layouts) hollow.Darken();
        _looks?.Stop();
        _looks = StartRoutine(LookOut(Layouts[Chance.Looks.Next(0, Layouts.Count)]));
    }

    public IReadOnlyList<SlotRewardInfo> GetCurrentStates() =>
        [.. Layouts.Select(layout => layout.GetWinnerInfo()).OfType<SlotRewardInfo>()];

    /// <summary>Where it has come out first.</summary>
    public Vector3 FindPlace(ExchangeData reward) =>
        (Layouts.FirstOrDefault(layout => layout.GetWinnerInfo()?.Reward.GetTuple().IsSameType(reward) == true)
            ?? Layouts[Layouts.Count / 2]).Winner.Transform.Position;

    /// <summary>Ends when the last echo has come.</summary>
    public IEnumerator RollForWinners(SlotCall call)
    {
        _looks?.Stop();
        SendWord(call.Multiplier > 1 ? LoudWord : 1);
        foreach (var hollow in Layouts) hollow.Darken();
        yield return Wait.Seconds(SecondsOfWord);
        for (var i = 0; i < Layouts.Count; i++)
        {
            if (i > 0) yield return Wait.Seconds(SecondsBetweenEchoes);
            if (i == Layouts.Count - 1 && call.IsFirstPairAlike)
            {
                _soundManager.PlaySoundIfExists("slotReelWait");
                yield return Wait.Seconds(SecondsOfSuspense);
                _soundManager.StopSound("slotReelWait");
            }

            Layouts[i].Answer(call.Picks[i], IsGift(call.Picks[i], call.Picks));
            _soundManager.PlaySoundIfExists("slotReelStop");
        }

        yield return Wait.Seconds(SecondsToSettle);
    }

    /// <summary>So many alike bring something.</summary>
    private static bool IsGift(SlotRewardInfo pick, IReadOnlyList<SlotRewardInfo> all) => pick.GetAmount(all.Count(pick.Equals)) > 0;

    private static IEnumerator LookOut(SlotLayoutController hollow)
    {
        yield return Wait.Seconds(ShortestLook / 2);
        hollow.LookOut();
        while (true)
        {
            yield return Wait.Seconds(Chance.Looks.Next(ShortestLook, LongestLook));
            hollow.Blink();
        }
    }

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
