using System.Collections;

namespace BrindleCove.Game.Decorations.Items;

/// <summary>The templates of all decorations. One that content lacks is replaced by a plain one, so that nobody waits for it.</summary>
public interface IDecorationItemTemplateManager : IService
{
    /// <summary>Ends when all of them are there.</summary>
    IEnumerator CacheTemplates(IReadOnlyList<DecorationItemInfo> infos);

    /// <summary>Starts loading it, once.</summary>
    void CacheTemplate(int type, string templateName);

    /// <summary>Calls back when it is there.</summary>
    IEnumerator IECacheTemplate(int type, string templateName, Action? onComplete);

    /// <summary>None while it is being loaded.</summary>
    Template<DecorationItem>? GetTemplate(int type, string templateName);

    /// <summary>A copy of what moves at it, for a screen. None if nothing does, or while it is being loaded.</summary>
    RigImage? GetUISkeletonAnimation(int type, string templateName, RectTransform borders);
}
