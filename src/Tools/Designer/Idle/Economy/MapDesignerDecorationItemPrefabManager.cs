/*
 * Loads no decoration templates: the caching calls do nothing, so both lookups return null.
 */
using System.Collections;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Items;

namespace BrindleCove.Tools.Designer.Idle.Economy;

/// <summary>Where nobody puts up decorations, none is read.</summary>
public sealed class MapDesignerDecorationItemPrefabManager : IdleManager, IDecorationItemTemplateManager
{
    public IEnumerator CacheTemplates(IReadOnlyList<DecorationItemInfo> infos)
    {
        // Makes the method an iterator with no steps. The caller gets a real enumerator whose
        // first MoveNext returns false, so a coroutine that waits for it can go on.
        yield break;
    }

    public void CacheTemplate(int type, string templateName) { }

    public IEnumerator IECacheTemplate(int type, string templateName, Action? onComplete)
    {
        yield break;
    }

    public Template<DecorationItem>? GetTemplate(int type, string templateName) => null;
    public RigImage? GetUISkeletonAnimation(int type, string templateName, RectTransform borders) => null;
}
