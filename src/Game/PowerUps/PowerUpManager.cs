/*
 * Runs a dynamite blast from laying the barrel to tidying the map. CreatePowerUp finds the items
 * in reach, keeps them in _armed and holds the locks. PowerUpUseRemoveItemsSignal then makes
 * UsePowerUp pay and remove the items, and PowerUpUseCompleteSignal makes CleanUp put everything
 * back and refresh clouds and sorting. The same search and marks also show what a dynamite item on
 * the map would reach when it is focused.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Game.PowerUps.Blast;
using BrindleCove.Game.PowerUps.Popup;

namespace BrindleCove.Game.PowerUps;

/// <inheritdoc cref="IPowerUpManager"/>
public sealed class PowerUpManager : Manager, IPowerUpManager
{
    private const int DefaultEnergyLimit = 100;
    private const int DefaultGridSize = 3;
    private const int OtherGridSize = 5;
    private const string ExplosionSound = "bombPowerup";

    [Inject] private readonly Container _container = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;

    private BlastSearch _search = null!; // these five are set by InitializeManager
    private BlastMarks _marks = null!;
    private BlastShake _shake = null!;
    private BlastLocks _locks = null!;
    private Bystanders _bystanders = null!;
    private int _energyLimit = DefaultEnergyLimit;
    /// <summary>
    /// Set from CreatePowerUp until PutOut, and null otherwise. UsePowerUp and PutOut do nothing
    /// while it is null.
    /// </summary>
    private ArmedBlast? _armed;

    /// <summary>
    /// Turns true with the first paid blast that was to be spent from the inventory, and isn't
    /// reset here. Other blasts leave it as it is.
    /// </summary>
    public bool HasBlasted { get; private set; }
    public int ActiveGridSize { get; private set; } = DefaultGridSize;
    protected override bool IsUseAssetLoader => false;

    /// <summary>
    /// InitializeManager reads its limits from the configuration, so that has to be ready first.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_configurationManager];

    public void SetActiveGridSize(int powerUpType) => ActiveGridSize = GetGridSize(powerUpType);

    /// <summary>
    /// The numbers 3, 6 and 8 apply only where the configuration has no value; a type that isn't
    /// listed gets 5.
    /// </summary>
    public int GetGridSize(int powerUpType) => powerUpType switch
    {
        PowerUpType.DynamiteSmall => _configurationManager.GetIntConfiguration("powerup.dynamite.small.grid.size", 3),
        PowerUpType.DynamiteMedium => _configurationManager.GetIntConfiguration("powerup.dynamite.medium.grid.size", 6),
        PowerUpType.DynamiteBig => _configurationManager.GetIntConfiguration("powerup.dynamite.big.grid.size", 8),
        _ => OtherGridSize,
    };

    /// <summary>
    /// For both limits, -1 means "not given" and picks the current setting. The type has no
    /// influence on the result: whoever wants its size must call SetActiveGridSize first or pass
    /// gridSize.
    /// </summary>
    public List<MapItem> GetPowerUpAffectedMapItems(int powerUpType, Vector2I cell, int energyLimit = -1, int gridSize = -1) =>
        _search.Find(cell, gridSize == -1 ? ActiveGridSize : gridSize, energyLimit == -1 ? _energyLimit : energyLimit);

    public bool CanUsePowerUp(int powerUpType, Vector2I cell) => GetPowerUpAffectedMapItems(powerUpType, cell).Count > 0;

    /// <summary>
    /// Without an active map the answer is false. This asks about the cell alone, not whether there
    /// is anything to clear.
    /// </summary>
    public bool IsPositionSelfReachable(int powerUpType, Vector2I cell) => _mapLoadManager.GetActiveMapIndex() is { } map
        && _navigationManager.IsCellInNavGroup(map, cell, NavigationGroupType.Reachable, allowDirtiedMap: false);

    public void HighlightAffectedMapItems(int powerUpType, Vector2I cell, int energyLimit = -1, int gridSize = -1) =>
        _marks.Mark(GetPowerUpAffectedMapItems(powerUpType, cell, energyLimit, gridSize));

    public void ClearHighlights(MapItem? except = null) => _marks.Clear(except);

    public void CreatePowerUp(
        Vector3 position, Quaternion rotation, int powerUpType, Vector2I cell, int energyLimit = -1, int gridSize = -1,
        bool spendFromInventory = true, Func<bool>? pay = null)
    {
        if (_armed != null) return; // one at a time: nothing can be touched meanwhile
        var barrel = BarrelBomb.Template.Create(null, position);
        barrel.Transform.Rotation = rotation;
        // The items are chosen now and not searched again at the blast, so what was in reach on
        // laying the barrel is what goes.
        _armed = new(barrel, powerUpType, cell, GetPowerUpAffectedMapItems(powerUpType, cell, energyLimit, gridSize), pay);
        // Stays held until PutOut. As _armed guards both ends, each Hold gets one Release.
        _locks.Hold();
        _bystanders.StepBack(cell);
        // The barrel starts last, when _armed is set; a signal to remove items that came earlier
        // would be ignored.
        barrel.Init(powerUpType, spendFromInventory, gridSize == -1 ? ActiveGridSize : gridSize);
    }

    public void UseDynamite(int powerUpType) => _popupManager.Queue(new PowerUpPopupData(powerUpType));

    protected override IEnumerator InitializeManager()
    {
        (_search, _marks, _shake) = (_container.New<BlastSearch>(), _container.New<BlastMarks>(), _container.New<BlastShake>());
        (_locks, _bystanders) = (_container.New<BlastLocks>(), _container.New<Bystanders>());
        _energyLimit = _configurationManager.GetIntConfiguration("powerup.dynamite.energy.limit", DefaultEnergyLimit);
        ActiveGridSize = _configurationManager.GetIntConfiguration("powerup.dynamite.grid.size", DefaultGridSize);
        Listen<PowerUpUseRemoveItemsSignal>(signal => UsePowerUp(signal.SpendFromInventory));
        Listen<PowerUpUseCompleteSignal>(() => StartRoutine(CleanUp()));
        // Leaving the map before the blast puts the barrel out unpaid, since payment happens only
        // in UsePowerUp.
        Listen<MapUnloadingStartedSignal>(PutOut);
        Listen<BasicMapItemFocusedSignal>(signal => OnMapItemFocused(signal.MapItem));
        Listen<BasicMapItemUnfocusedSignal>(signal =>
        {
            if (signal.MapItem.Definition.ItemType.IsDynamiteMapItem()) _marks.Clear(null);
        });
        SetManagerReady();
        yield break;
    }

    /// <summary>What is paid, what goes and what it gives is one call, so every save knows all of it or nothing.</summary>
    private void UsePowerUp(bool spendFromInventory)
    {
        if (_armed is not { } armed) return;
        // A given pay function decides alone, without a look at items or inventory. Otherwise one
        // of the items must still be there, and this is asked before Spend so that no dynamite is
        // lost on nothing. With spendFromInventory false, that check is enough.
        var isPaid = armed.Pay?.Invoke()
            ?? (armed.Items.Exists(_search.IsStillThere) && (!spendFromInventory || Spend(armed.PowerUpType)));
        // An unpaid blast removes nothing, but it stays armed, with its locks held, until the
        // complete signal or the unloading of the map calls PutOut.
        if (!isPaid) return;

        HasBlasted |= spendFromInventory;
        // The remover gets a new list, so it can change that without touching the armed one.
        _mapItemRemoveManager.RemoveMapItemsWithPowerUp([.. armed.Items]);
        _shake.Begin(armed.Cell);
        LogManager.LogAction(LogConstants.POWERUP_USE, 0,
            new Dictionary<string, object?> { ["MapIndex"] = _mapLoadManager.GetActiveMapIndex() });
        _soundManager.PlaySoundIfExists(ExplosionSound);
    }

    /// <summary>
    /// The stock is checked first; with none left, no exchange is tried and the blast counts as
    /// unpaid.
    /// </summary>
    private bool Spend(int powerUpType) => _inventoryManager.GetValue(ExchangeType.PowerUp, powerUpType) > 0
        && _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(ExchangeType.PowerUp, powerUpType, -1), LogConstants.POWERUP_USE);

    private IEnumerator CleanUp()
    {
        // Locks and marks go at once, before the wait of a frame. The map is looked up only after
        // it, as it may be unloaded meanwhile.
        PutOut();
        yield return null;
        if (_mapLoadManager.GetActiveMap() == null) yield break;
        _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        // Sorting is refreshed in the callback, so it follows the clouds' refresh instead of
        // running beside it.
        _cloudManager.RefreshComponentsAsync(() => _mapSortingManager.RefreshSortings());
    }

    private void PutOut()
    {
        // Both CleanUp and the unloading of a map lead here. Whichever comes second finds null and
        // releases nothing twice.
        if (_armed is not { } armed) return;
        _armed = null;
        _locks.Release();
        _marks.Clear(null);
        if (armed.Barrel.IsAlive()) armed.Barrel.Object.Destroy();
    }

    /// <summary>
    /// An ordinary item clears all marks but its own; a dynamite item marks what it would take with
    /// it.
    /// </summary>
    private void OnMapItemFocused(MapItem mapItem)
    {
        if (!mapItem.Definition.ItemType.IsDynamiteMapItem())
        {
            _marks.Clear(mapItem);
            return;
        }

        // Radius and energy come from the item itself, not from the settings. The type passed
        // along only fills the parameter.
        var data = DynamiteMapItemBehaviour.Of(mapItem);
        HighlightAffectedMapItems(
            PowerUpType.DynamiteSmall, mapItem.Definition.Rect.Position, data.ExplosionEnergyValue, data.ExplosionRadius);
    }

    private sealed record ArmedBlast(BarrelBomb Barrel, int PowerUpType, Vector2I Cell, List<MapItem> Items, Func<bool>? Pay);
}
