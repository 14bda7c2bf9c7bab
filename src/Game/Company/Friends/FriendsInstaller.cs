/*
 * Splits the feature in two: one installer binds the friend list, the other the gift windows and
 * services, which inject IFriendManager and so need the first one's binding.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Company.Friends.Gifts;
using BrindleCove.Game.Company.Friends.Gifts.Popup;

namespace BrindleCove.Game.Company.Friends;

public sealed class FriendsInstaller : LastingFeatureInstaller
{
    public override void InstallBindings() => BindService<FriendManager>();
}

public sealed class GiftsInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => GiftTemplates.Register();

    public override void InstallBindings()
    {
        BindService<SocialInteractionManager>();
        BindService<SocialGiftReceiveManager>();
    }
}
