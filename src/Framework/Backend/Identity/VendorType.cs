namespace BrindleCove.Framework.Backend.Identity;

/// <summary>Who vouches for an identity. The member names travel to the backend as they are.</summary>
public enum VendorType
{
    dum = 1,
    fb = 2,
    ggl = 3,
    apl = 4,
    anon = 5,
    ggs = 6,
    aps = 7,
}

public enum VendorAuthenticationType
{
    Default = 0,

    /// <summary>The vendor's limited sign-in: its token is passed on unchanged, together with the nonce of the sign-in.</summary>
    Limited = 1,
}
