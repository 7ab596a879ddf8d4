using Engine;

namespace Mobu;

/// <summary>A player of whom only the id is known at first.</summary>
public class AsyncUserView : UserView
{
    [NotInTemplate] public string userID;

    public void SetInfo(string userId)
    {
        userID = userId;
        AddressBookStateCache.GetProfile(this, userId, found => SetInfo(found.OrUnknown(userId)));
    }
}
