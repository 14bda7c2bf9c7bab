using System.Collections;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation.Reachability;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Map.Wildlife;
using BrindleCove.Tools.Designer.Making;

namespace BrindleCove.Tools.Designer.Start;

/// <summary>Loads the island that its designer asked for, also one that no player can sail to, while the loading screen waits.</summary>
public sealed class MapDesignerSceneLoader : Manager, INeededForPlay
{
    [Inject] private readonly GameParts _parts = null!;
    [Inject] private readonly DesignerView _view = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly BuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly EventInfoCollectionLoader _eventInfoCollectionLoader = null!;
    [Inject] private readonly IItemReachabilityManager _itemReachabilityManager = null!;
    [Inject] private readonly ExpeditionArrival _arrival = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICharacterLastStateManager _characterLastStateManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly WildLifeManager _wildLifeManager = null!;

    private Routine? _change;

    protected override bool IsUseAssetLoader => false;

    /// <summary>Also while people come ashore, before the view has followed them.</summary>
    public bool IsChangingIsland => _change is { IsRunning: true };

    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        _mapLoadManager, _buildingInfoManager, _mapPlacementDataManager, _eventInfoCollectionLoader, _itemReachabilityManager,
        _characterManager, _characterLastStateManager, _mapClearDataManager, _wildLifeManager,
    ];

    /// <summary>Ends when the island stands, as if nobody had ever been there.</summary>
    public IEnumerator Load(string mapIndex)
    {
        _mapClearDataManager.RemoveMapData(mapIndex);
        _wildLifeManager.ClearAllData();
        yield return _mapLoadManager.LoadMap(mapIndex);
        yield return Arrive();
    }

    /// <summary>Puts another island in the place of the one that is there.</summary>
    public void Change(string mapIndex) => _change = StartRoutine(LeaveFor(mapIndex));

    protected override IEnumerator InitializeManager()
    {
        yield return Load(_view.Island ?? _parts.ToolIsland ?? MapTypeHelper.BaseMapIndex);
        SetManagerReady();
    }

    private IEnumerator LeaveFor(string mapIndex)
    {
        _characterManager.DespawnAllCharacters();
        yield return _mapLoadManager.ChangeMap(mapIndex);
        yield return Arrive();
    }

    /// <summary>People are there where scenes are written. Whoever clears the island does it alone.</summary>
    private IEnumerator Arrive()
    {
        var mapIndex = _mapLoadManager.GetActiveMapIndex()!; // after a change, the home island if the wanted one can't be read
        if (_parts.Tool != DesignerTool.Design)
        {
            if (_characterLastStateManager.GetCharacterLastStatesOfMap(mapIndex).Count == 0) LandParty(mapIndex);
            yield return _arrival.SpawnCharacters(mapIndex);
        }

        _arrival.SetCamera(mapIndex);
    }

    /// <summary>Where every walk begins, if nobody was ever there.</summary>
    private void LandParty(string mapIndex)
    {
        var party = CharacterLastStatesOfMap.Landed(mapIndex, _mapPlacementDataManager.GetMapDataModel(mapIndex)!);
        _characterLastStateManager.Push(party.ModelDataById.Values.Select(state => new CharacterLastStateCommit(mapIndex, state)));
    }
}
