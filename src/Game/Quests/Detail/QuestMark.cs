using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Quests.List;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>Hangs at the corner of what the player may give away, and is there only if an open quest would miss that.</summary>
public sealed class QuestMark : Component
{
    private const float PictureShare = 0.64f;

    [Inject] private readonly QuestGoods _questGoods = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;

    private Image _picture = null!; // set by AddTo

    public static QuestMark AddTo(Builder b, Component parent, float size)
    {
        var ring = b.Picture(parent, Pictures.Ui("round"), size);
        var mark = ring.Object.Add<QuestMark>();
        mark._picture = b.Picture(ring, null, size * PictureShare).CenteredAt(Align.MiddleCenter, 0, 2);
        return mark;
    }

    /// <param name="given">What would go.</param>
    public void Refresh(IReadOnlyList<ExchangeData> given)
    {
        var quest = _questGoods.FindThatMisses(given);
        Object.SetActive(quest != null);
        if (quest != null) _thumbnailProvider.SetSprite(_picture, QuestAreaItem.QuestBundle, quest.GetQuestInfo().ThumbnailName);
    }
}
