/*
 * Covers how an identity is proved to a vendor, how a token authorizes requests and when its
 * renewal is asked for, and how versions become numbers. No backend is needed: the tests call the
 * factories and VersionHelper directly. The TestLoop provides the clock and the window's device,
 * which is why fixed times can be expected.
 */
using System.Text;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Services.AuthService;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Tests.Framework.Backend;

public sealed class IdentityTests : IDisposable
{
    private readonly TestLoop _loop = TestLoop.Start();

    public void Dispose() => _loop.Dispose();

    [Theory]
    [InlineData(VendorType.anon, VendorAuthenticationType.Default, """^[\w-]{43}\.\{"user_id":"me","algorithm":"HMAC-SHA256","issued_at":1803891600\}$""")]
    [InlineData(VendorType.aps, VendorAuthenticationType.Default, """^[\w-]{43}\.\{"oauth_token":"token","user_id":"me",""")]
    [InlineData(VendorType.fb, VendorAuthenticationType.Default, """^[\w-]{43}\.\{"oauth_token":"token","user_id":"me",""")]
    [InlineData(VendorType.fb, VendorAuthenticationType.Limited, "^token$")]
    [InlineData(VendorType.ggs, VendorAuthenticationType.Default, "^token$")]
    [InlineData(VendorType.apl, VendorAuthenticationType.Default, "^dG9rZW4=$")]
    [InlineData(VendorType.dum, VendorAuthenticationType.Default, """^eyJvYXV0aF90b2tlbiI6InNlY3JldCIs""")]
    public void Each_vendor_proves_an_identity_in_its_own_way(VendorType vendor, VendorAuthenticationType type, string pattern)
    {
        // A credential with a dot is a signature followed by a payload in Base64. The payload is
        // decoded before matching, so the patterns can show it as readable JSON. The 43 characters
        // before the dot are what 32 bytes of HMAC-SHA256 take in Base64 without padding.
        var credential = VendorFactory.Create(vendor).getSignedRequest("me", "secret", "token", type)!;
        var dot = credential.IndexOf('.');
        if (dot > 0) credential = credential[..(dot + 1)] + Encoding.UTF8.GetString(Convert.FromBase64String(credential[(dot + 1)..]));
        Assert.Matches(pattern, credential);
    }

    [Fact]
    public void A_token_with_a_key_signs_each_request()
    {
        // The client key has 32 bytes and the vector 16. The token's mac_key carries the vector in
        // front of the encrypted key, so the authenticator must cut off 16 bytes before it can
        // decrypt the rest.
        byte[] clientKey = [.. Enumerable.Range(0, 32).Select(i => (byte)i)], vector = [.. Enumerable.Range(0, 16).Select(i => (byte)i)];
        var cipher = Aes.EncryptToBytes(Encoding.UTF8.GetBytes("key of thirty-two characters ..."), clientKey, vector);
        var token =
            new Token
            {
                token_type = "mac",
                access_token = "t",
                kid = "k",
                expires_in = "3600",
                mac_key = Convert.ToBase64String([.. vector, .. cipher])
            };
        var request = new RestRequest("/x", Method.GET);
        AuhenticatorFactory.Create(token, () => { }, Convert.ToBase64String(clientKey)).authorize(request, "https://host/api", "/x",
            Method.GET, null, null);

        // The text to sign holds the request line, the time, a digest of the content, the host
        // with its path, and the expiry. The last three stand in the order that the header names
        // after h=. The expiry lies 500,000 milliseconds after the time.
        const string Input = "GET /x HTTP/1.1\n1803891600000\nd41d8cd98f00b204e9800998ecf8427e\nhost/api\n1803892100000";
        // Signed with the decrypted key, not with the client key, so the comparison also proves
        // that the decryption worked.
        var mac = Convert.ToBase64String(Hmac.GetHmac(Encoding.UTF8.GetBytes("key of thirty-two characters ..."), Input));
        Assert.Equal($"mac kid=k ts=\"1803891600000\"  access_token=\"t\"   mac={mac} h=Content-MD5:host:x-expires ",
            request.GetHeader("Authorization"));
        Assert.Equal("1803892100000", request.GetHeader("x-expires"));
    }

    /// <summary>Requests go on with the old one meanwhile, and nobody waits.</summary>
    [Theory]
    [InlineData("bearer", 301, false)]
    [InlineData("bearer", 299, true)]
    [InlineData("mac", 501, false)]
    [InlineData("mac", 499, true)]
    public void A_new_token_is_asked_for_some_minutes_before_the_old_one_ends(string type, int secondsLeft, bool isExpected)
    {
        var isAsked = false;
        var token = new Token { token_type = type, access_token = "t", expires_in = $"{secondsLeft}" };
        // Only authorize can run the callback, so the check for renewal happens with a request.
        // The cases enclose the limits: 300 seconds for a bearer token and 500 for a mac token.
        AuhenticatorFactory.Create(token, () => isAsked = true, "")
            .authorize(new("/x", Method.GET), "https://host", "/x", Method.GET, null, null);
        Assert.Equal(isExpected, isAsked);
    }

    /// <summary>
    /// The expected numbers read as the parts joined, with the second and third padded to three
    /// digits: 1.33.8 gives 1, 033, 008. A missing or unreadable part counts as zero. A longer part
    /// keeps its digits, so 10.0.19045 gives 10, 000, 19045.
    /// </summary>
    [Theory]
    [InlineData("1.33.8", 1033008)]
    [InlineData("2.5", 2005000)]
    [InlineData("1.2.x", 1002000)]
    [InlineData("10.0.19045", 1000019045)] // a system's build
    public void Versions_can_be_compared_as_numbers(string version, int number) => Assert.Equal(number, VersionHelper.getVersion(version));

    /// <summary>
    /// The first version in the text counts: the later numbers in the Darwin line change nothing,
    /// 12 alone is filled up with zeros, and a name without a number gives 0.
    /// </summary>
    [Theory]
    [InlineData("Microsoft Windows 10.0.19045", 1000019045)]
    [InlineData("Ubuntu 24.04.1 LTS", 24004001)]
    [InlineData("Debian GNU/Linux 12 (bookworm)", 12000000)]
    [InlineData("Darwin 24.1.0 Darwin Kernel Version 24.1.0: Thu Oct 10 21:02:27 PDT 2024", 24001000)]
    [InlineData("Arch Linux", 0)]
    public void The_version_of_each_system_is_known(string system, int number)
    {
        _loop.Window.Device = _loop.Window.Device with { System = system };
        Assert.Equal(number, VersionHelper.getOSVersion());
    }
}
