/*
 * Draws the player's own picture at the start, and again only when a profile change brings a
 * different avatar value.
 */
namespace Mobu;

/// <summary>The picture of the player at this machine.</summary>
public class MyAvatarView : UserAvatarView
{
    public void Refresh() => Setup(GameServerAPI.ProfileState);

    protected override void Start()
    {
        GameServerAPI.On<ProfileData>(this, OnProfileChanged);
        Refresh();
    }

    private void OnProfileChanged(ProfileData old, ProfileData now)
    {
        if (old?.avatar != now?.avatar)
        {
            Refresh();
        }
    }
}
