namespace Mobu;

/// <summary>The picture of the player at this machine.</summary>
public class MyAvatarView : UserAvatarView
{
    public void Refresh() => Setup(GameServerAPI.ProfileState);

    protected override void Start()
    {
        GameServerAPI.RegisterStateChangeEvent<ProfileData>(OnProfileChanged);
        Refresh();
    }

    protected override void Destroyed()
    {
        if (!Main.quitting)
        {
            GameServerAPI.UnregisterStateChangeEvent<ProfileData>(OnProfileChanged);
        }
    }

    private void OnProfileChanged(ProfileData old, ProfileData now)
    {
        if (old?.avatar != now?.avatar)
        {
            Refresh();
        }
    }
}
