/*
 * Creates the animals of the active map when it has loaded, and removes them when it starts to
 * unload. Init dresses, starts and shows each of them. A touch signal leads to the animal's Tap;
 * if it reacts, its id is noted, its reward given and the state saved, while the object itself
 * goes only when the animal calls back. Noted ids are skipped when the map is opened again.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Wildlife;

/// <summary>Lets the animals of an island live there while it is open. Who has given their present is gone for good.</summary>
public sealed class WildLifeManager : Manager
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly WildLifeTemplateManager _templateManager = null!;
    [Inject] private readonly WildLifeInfoManager _infoManager = null!;
    [Inject] private readonly FlyingRewards _rewards = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private readonly List<WildLifeItem> _wildLifeItems = [];
    /// <summary>
    /// Holds AnimalId, not AnimalName, so one spider can be gone while others of the same template
    /// stay.
    /// </summary>
    private List<string> _removedWildLifeItems = [];

    public IReadOnlyList<WildLifeItem> Animals => _wildLifeItems;
    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager, _templateManager, _infoManager];

    /// <summary>All come back the next time an island is opened.</summary>
    public void ClearAllData()
    {
        _removedWildLifeItems.Clear();
        Save();
    }

    public override void LoadData() =>
        _removedWildLifeItems = [.. _dataManager.GetData<WispWildLifeData>(WispDataConstants.WISPDATA_KEYWORD_WILDLIFE)?.WildLifeIds ?? []];

    public override void SaveData(bool isImmediate)
    {
        if (_dataManager.GetData<WispWildLifeData>(WispDataConstants.WISPDATA_KEYWORD_WILDLIFE) is not { } record) return;
        record.WildLifeIds = [.. _removedWildLifeItems];
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_WILDLIFE, record, isImmediate);
    }

    protected override IEnumerator InitializeManager()
    {
        // Has to come before the map signal is heard, as CreateAnimals skips whoever is in this
        // list.
        LoadData();
        Listen<MapLoadingCompletedSignal>(CreateAnimals);
        Listen<MapUnloadingStartedSignal>(RemoveAnimals);
        Listen<WildLifeTouchSuccessSignal>(signal => OnWildLifeTouched(signal.WildLifeItem));
        SetManagerReady();
        yield break;
    }

    private void CreateAnimals()
    {
        // A map without animals gives null, which is treated as an empty list.
        foreach (var info in _infoManager.GetWildLifeInfos(_mapLoadManager.GetActiveMapIndex()!) ?? [])
        {
            if (_removedWildLifeItems.Contains(info.AnimalId)) continue;
            // An unknown name is logged and passed over, so one wrong row doesn't keep the other
            // animals away.
            if (_templateManager.GetTemplate(info.AnimalName) is not { } template)
            {
                LogManager.sendLogErrorEvent(
                    "No such animal", LogPriority.NORMAL, nameof(WildLifeManager), nameof(CreateAnimals),
                    new Dictionary<string, object?> { ["Animal"] = info.AnimalName });
                continue;
            }

            // The place is only provisional: those that tour or stand somewhere are moved by their
            // own Init.
            var animal = template.Create(Transform, Vector3.Zero);
            _wildLifeItems.Add(animal);
            animal.Init(info, _mapInteractionManager, _templateManager.Pictures);
        }
    }

    private void RemoveAnimals()
    {
        // Goes over a copy, as RemoveAnimal takes entries out of the list itself.
        foreach (var animal in _wildLifeItems.ToList()) RemoveAnimal(animal);
    }

    private void RemoveAnimal(WildLifeItem animal)
    {
        // May be called twice for one animal, by the unloading map and by the end of its fade.
        // Whoever comes second finds it no longer listed and stops.
        if (!_wildLifeItems.Remove(animal) || !animal.IsAlive()) return;
        animal.WildlifeAI.Hide();
        animal.Object.Destroy();
    }

    /// <summary>It gives its present once, when it begins to react, and from then on the save knows that it has.</summary>
    private void OnWildLifeTouched(WildLifeItem animal)
    {
        var info = animal.GetWildLifeInfo();
        // False means the animal didn't react, as with a spider tapped before; then nothing is
        // given or noted. The callback removes the object later, when the animal has finished.
        if (!animal.WildlifeAI.Tap(() => RemoveAnimal(animal))) return;
        // Noted at once and not after the fade, so leaving the island in between doesn't bring the
        // animal and its reward back.
        if (!_removedWildLifeItems.Contains(info.AnimalId)) _removedWildLifeItems.Add(info.AnimalId);
        _rewards.GiveFromMap(info.Rewards, animal.Transform.Position, LogConstants.WILDLIFE_REMOVED);
        Save();
    }
}
