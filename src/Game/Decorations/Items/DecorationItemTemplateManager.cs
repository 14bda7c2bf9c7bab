/*
 * Loads decoration templates from a bundle, once for each type, and keeps them in _templates.
 * CacheTemplate starts the load, and the methods that fetch or await a template call it first, so
 * the type has an entry before it is read. A null entry means it is still loading.
 */
using System.Collections;
using System.Globalization;

namespace BrindleCove.Game.Decorations.Items;

public sealed class DecorationItemTemplateManager : Manager, IDecorationItemTemplateManager
{
    public const string BundleName = "generated-decoration-items";

    /// <summary>By type; none while it is being loaded.</summary>
    private readonly Dictionary<int, Template<DecorationItem>?> _templates = [];

    public override IReadOnlyList<IService?> GetDependencies() => [];

    /// <summary>In the bundle.</summary>
    public static string NameOf(int type, string templateName) =>
        string.Create(CultureInfo.InvariantCulture, $"DecorationItem_{templateName}_{type}");

    public IEnumerator CacheTemplates(IReadOnlyList<DecorationItemInfo> infos)
    {
        foreach (var info in infos) CacheTemplate(info.Type, info.TemplateName);
        yield return WaitForAssets();
    }

    public void CacheTemplate(int type, string templateName)
    {
        // The null entry marks the load as begun, so later requests stop here. Only the type is
        // compared: another templateName for a known type changes nothing.
        if (!_templates.TryAdd(type, null)) return;
        // Type 12 with the templateName Well gives DecorationItem_Well_12.
        var name = NameOf(type, templateName);
        LoadAsset<Template<DecorationItem>>(BundleName, name, template =>
        {
            if (template == null) LogMissing(type, templateName);
            template ??= DecorationItemTemplates.Placeholder(name);
            if (!template.HasPool) template.PreparePool(keepAcrossScenes: false);
            // Stored last, so whoever finds a template here finds it with its pool. A missing one
            // has become the placeholder by now, which ends the wait in IECacheTemplate.
            _templates[type] = template;
        });
    }

    public IEnumerator IECacheTemplate(int type, string templateName, Action? onComplete)
    {
        CacheTemplate(type, templateName);
        while (_templates[type] == null) yield return null;
        onComplete?.Invoke();
    }

    public Template<DecorationItem>? GetTemplate(int type, string templateName)
    {
        CacheTemplate(type, templateName);
        return _templates[type];
    }

    public RigImage? GetUISkeletonAnimation(int type, string templateName, RectTransform borders)
    {
        if (GetTemplate(type, templateName) is not { } template) return null;
        // The figure is copied from a spawned decoration, which then goes straight back into the
        // pool.
        var model = template.Spawn(null);
        var copy = model.CopyFigure(borders);
        template.Despawn(model);
        return copy;
    }

    private static void LogMissing(int type, string templateName) => LogManager.sendLogErrorEvent(
        string.Create(CultureInfo.InvariantCulture,
            $"The decoration template is missing in its bundle. type: {type} templateName: {templateName}"),
        LogPriority.HIGH, nameof(DecorationItemTemplateManager), nameof(CacheTemplate));
}
