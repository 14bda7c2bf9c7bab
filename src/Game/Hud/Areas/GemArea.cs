using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Hud.Areas;

/// <summary>
/// The player's gems. It comes when some are won or spent, beside whatever takes gems, and to whoever asks for the counters; else it has
/// nothing to say, unless the player wants <see cref="GemOffers"/>. Windows in which gems count may borrow it.
/// </summary>
public sealed class GemArea() : CounterArea(ScoreType.Gem, BankPopupShowSource.GemHud)
{
    private const float StaysSeconds = 5;

    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly GemsAskedFor _gemsAskedFor = null!;

    private Routine? _visit;
    private bool _isMouseThere;

    protected override bool WantsToBeSeen => _visit != null || IsLent || (KnowsGems && (_gemOffers.AreOn || _gemsAskedFor.AreAny));

    /// <summary>They have had some, or come from a time when everybody saw them counted.</summary>
    private bool KnowsGems => _keptDoors.Has(LiveDoor.Gems);

    /// <summary>What flies needs to see where to.</summary>
    public override void AwaitTweens()
    {
        base.AwaitTweens();
        Visit();
        AnimateShow();
    }

    /// <summary>Nobody hears of gems before they have had some.</summary>
    public override void SpeakUp()
    {
        if (KnowsGems) Visit();
    }

    public override void OnMouseRest()
    {
        base.OnMouseRest();
        _isMouseThere = true;
    }

    public override void OnMouseLeave()
    {
        base.OnMouseLeave();
        _isMouseThere = false;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Listen<GemOffersSwitchedSignal>(CheckLocks);
        Listen<GemsAskedForSignal>(CheckLocks);
        StartRoutine(AwaitDoors());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _visit = null;
    }

    protected override void OnChange()
    {
        base.OnChange();
        if (!KnowsGems) _keptDoors.Open(LiveDoor.Gems);
        Visit();
    }

    private void Visit()
    {
        if (!IsShown()) Button.MarkUnnoticed(); // a click there is still for what it comes over
        _visit?.Stop();
        _visit = StartRoutine(LeaveLater());
        CheckLocks();
    }

    private IEnumerator LeaveLater()
    {
        do yield return Wait.RealSeconds(StaysSeconds);
        while (_isMouseThere); // they read what gems are for
        _visit = null;
        CheckLocks();
    }

    private IEnumerator AwaitDoors()
    {
        while (!_keptDoors.IsReady()) yield return null;
        CheckLocks();
    }
}
