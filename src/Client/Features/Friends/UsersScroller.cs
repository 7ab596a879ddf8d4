/*
 * Fills a list cell by handing its profile to UserView.SetInfo.
 */
namespace Mobu;

public class UsersScroller : PlayerScroller<IProfileData, UserView>
{
    protected override void Fill(UserView cell, IProfileData entry) => cell.SetInfo(entry);
}
