using System;

namespace Mobu;

public class UsersScroller : PlayerScroller<IProfileData, UserView>
{
    public Action<UserView> onBlocked;

    protected override void Fill(UserView cell, IProfileData entry)
    {
        cell.SetInfo(entry);
        cell.onBlocked = onBlocked;
    }
}
