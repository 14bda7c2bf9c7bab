using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>The three hollows. They show what has long been decided, one after the other.</summary>
public sealed class SlotRollController : Component
{
    private const float RollDuration = 0.8f;
    private const float RollDurationIncrease = 0.15f;
    private const float RollStartDelays = 0.15f;

    /// <summary>How much longer the last reel rolls, in steps of the increase.</summary>
    private const int UsualSteps = 2;
    private const int SuspenseSteps = 4;

    [Inject] private readonly SoundManager _soundManager = null!;

    private int _rolling;

    /// <summary>From left to right.</summary>
    public IReadOnlyList<SlotLayoutController> Layouts { get; set; } = []; // set by the template

    /// <param name="rewardPool">The symbols.</param>
    /// <param name="loadedRewards">Those of the last time; none: any.</param>
    public void Init(IReadOnlyList<SlotRewardInfo> rewardPool, IReadOnlyList<IReadOnlyList<SlotRewardInfo>>? loadedRewards)
    {
        for (var i = 0; i < Layouts.Count; i++) Layouts[i].Place(loadedRewards?.ElementAtOrDefault(i), rewardPool);
    }

    public IReadOnlyList<IReadOnlyList<SlotRewardInfo>> GetCurrentStates() => [.. Layouts.Select(layout => layout.GetCurrentInfos())];

    /// <summary>Where it has come out first.</summary>
    public Vector3 FindPlace(ExchangeData reward) =>
        (Layouts.FirstOrDefault(layout => layout.GetWinnerInfo().Reward.GetTuple().IsSameType(reward))
            ?? Layouts[Layouts.Count / 2]).Winner.Transform.Position;

    /// <summary>Ends when the last reel stands.</summary>
    public IEnumerator RollForWinners(SlotSpin spin)
    {
        _rolling = Layouts.Count;
        var isSuspense = spin.IsFirstPairAlike;
        for (var i = 0; i < Layouts.Count; i++)
        {
            var (reel, isLast) = (i, i == Layouts.Count - 1);
            var steps = !isLast ? i : isSuspense ? SuspenseSteps : UsualSteps;
            Layouts[i].RollForWinner(spin.Picks[i], RollDuration + (steps * RollDurationIncrease), isLast
                && isSuspense ? Ease.OutQuart : Ease.OutCubic)
                .After(i * RollStartDelays).OnComplete(() => Stop(reel, isSuspense));
        }

        while (_rolling > 0) yield return null;
    }

    private void Stop(int reel, bool isSuspense)
    {
        _rolling--;
        _soundManager.PlaySoundIfExists("slotReelStop");
        Layouts[reel].Winner.Transform.Punch(new(0.14f, 0.14f, 0), 0.25f, 3);
        if (!isSuspense) return;
        if (reel == Layouts.Count - 2) _soundManager.PlaySoundIfExists("slotReelWait");
        else if (reel == Layouts.Count - 1) _soundManager.StopSound("slotReelWait");
    }
}
