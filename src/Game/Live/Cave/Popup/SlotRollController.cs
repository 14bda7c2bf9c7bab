using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>
/// The three hollows. A word travels in, and they answer one after the other with what has long been decided.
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

    [Inject] private readonly SoundManager _soundManager = null!;

    /// <summary>From left to right.</summary>
    public IReadOnlyList<SlotLayoutController> Layouts { get; set; } = []; // this and the following: set by the template

    /// <summary>What is called.</summary>
    public CanvasGroup Word { get; set; } = null!;

    /// <param name="rewardPool">The symbols.</param>
    /// <param name="loadedRewards">Those of the last time; none: any.</param>
    public void Init(IReadOnlyList<SlotRewardInfo> rewardPool, IReadOnlyList<SlotRewardInfo>? loadedRewards)
    {
        Word.Object.SetActive(false);
        for (var i = 0; i < Layouts.Count; i++)
            Layouts[i].Place(loadedRewards?.ElementAtOrDefault(i) ?? rewardPool[Chance.Looks.Next(0, rewardPool.Count)]);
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

            Layouts[i].Answer(call.Picks[i]);
            _soundManager.PlaySoundIfExists("slotReelStop");
        }

        yield return Wait.Seconds(SecondsToSettle);
    }

    private void SendWord(float size)
    {
        Word.Object.SetActive(true);
        Word.Transform.LocalScale = new(size);
        Word.Transform.ScaleTo(FarWord, SecondsOfWord).Eased(Ease.InSine);
        Word.Alpha = 1;
        Word.FadeTo(0, SecondsOfWord).Eased(Ease.InQuad).On(Word).OnComplete(() => Word.Object.SetActive(false));
    }
}
