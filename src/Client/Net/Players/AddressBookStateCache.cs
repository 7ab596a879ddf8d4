using System;

namespace Mobu;

/// <summary>Gives the profile of any player, from memory while it is fresh.</summary>
public static partial class AddressBookStateCache
{
    public static void GetProfile(string userId, Action<IProfileData> callback) => throw new NotImplementedException();
}
