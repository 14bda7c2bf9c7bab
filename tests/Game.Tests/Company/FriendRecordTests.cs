/*
 * Checks that FriendInfo merges what several vendors tell of one friend, whichever comes first,
 * and how it reads a number from the id.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Game.Company.Friends;

namespace BrindleCove.Game.Tests.Company;

public sealed class FriendRecordTests
{
    [Theory]
    [InlineData(VendorType.fb, VendorType.anon)]
    [InlineData(VendorType.anon, VendorType.fb)]
    public void Two_who_know_the_same_friend_tell_of_one(VendorType first, VendorType second)
    {
        using var loop = TestLoop.Start();
        var friend = new FriendInfo("42.cove", social: new FriendSocialData(new(first, "1")) { Name = "Otter" });
        Assert.Equal(first == VendorType.anon, friend.IsCommunityFriend());
        friend.AddSocialData(new(new(second, "2")));
        // The first vendor again adds no third entry: its first name is filled in and the name
        // Otter stays.
        friend.AddSocialData(new(new(first, "1")) { FirstName = "Tidy" });
        Assert.Equal((2, VendorType.fb, false, 42),
            (friend.SocialDataList.Count, friend.FriendshipSource, friend.IsCommunityFriend(), friend.GetIntId()));
        Assert.Equal(("Otter", "Tidy"), (friend.GetActiveFriendSocialData()!.Name, friend.GetFriendSocialData(first)!.FirstName));
        // The number is too large for an int and gives 0.
        Assert.Equal(0, new FriendInfo("99999999999.cove").GetIntId());
    }
}
