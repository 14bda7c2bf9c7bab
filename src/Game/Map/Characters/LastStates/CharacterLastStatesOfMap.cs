using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Characters.LastStates;

/// <summary>Who is on a map, and where.</summary>
public sealed class CharacterLastStatesOfMap(string mapIndex)
{
    /// <summary>From where they land to the place of each.</summary>
    private static readonly Vector2I[] LandingSteps = [new(1, -1), new(0, 0), new(-1, 1)];

    private readonly Dictionary<string, CharacterLastState> _characterLastStatesById = new(StringComparer.Ordinal);

    public string MapIndex { get; } = mapIndex;
    public IReadOnlyDictionary<string, CharacterLastState> ModelDataById => _characterLastStatesById;
    public bool IsEmpty => _characterLastStatesById.Count == 0;

    /// <summary>Somebody who was saved twice stands where the later row says.</summary>
    public static CharacterLastStatesOfMap FromWispData(string mapIndex, WispCharacterLastStatesOfMapData saved)
    {
        var states = new CharacterLastStatesOfMap(mapIndex);
        foreach (var state in saved.CharacterLastStates) states.Set(new(state.TemplateName ?? "", new(state.X, state.Y), state.Rotation));
        return states;
    }

    /// <summary>
    /// The party has just come ashore: side by side, and they look at the player. Who finds no room beside the others stands with them.
    /// </summary>
    public static CharacterLastStatesOfMap Landed(string mapIndex, UnifiedMapDataModel map)
    {
        var (states, landing) = (new CharacterLastStatesOfMap(mapIndex), map.MapDefinitionsRawData.GridPivot);
        foreach (var (name, step) in ICharacterManager.MainCharacterList.Zip(LandingSteps))
        {
            var place = map.MapItemDefinitionsByRectPositions.ContainsKey(landing + step) ? landing : landing + step;
            states.Set(new(name, place, CharacterFacing.Down.ToRotation()));
        }

        return states;
    }

    public CharacterLastStatesOfMap Copy()
    {
        var copy = new CharacterLastStatesOfMap(MapIndex);
        foreach (var state in _characterLastStatesById.Values) copy.Set(state);
        return copy;
    }

    public void Set(CharacterLastState state) => _characterLastStatesById[state.TemplateName] = state;
    public bool Remove(string templateName) => _characterLastStatesById.Remove(templateName);

    public WispCharacterLastStatesOfMapData ToWispData() => new()
    {
        MapIndex = MapIndex,
        CharacterLastStates =
        [
            .. _characterLastStatesById.Values.Select(state => new WispCharacterLastStateData
            {
                X = state.LastPosition.X, Y = state.LastPosition.Y, TemplateName = state.TemplateName, Rotation = state.Rotation,
            }),
        ],
    };
}
