using Engine;

namespace Mobu;

/// <summary>A player on a card: picture, name and address, with the buttons of the watch list.</summary>
public class PlayerProfileView : Component
{
    public Label nameText;
    public Label addressText;
    public UserAvatarView avatarView;

    public IProfileData profile { get; private set; }

    public void SetInfo(IProfileData profile)
    {
        this.profile = profile;
        Refresh();
    }

    public void Refresh()
    {
        if (profile != null)
        {
            addressText.SafeText(profile.userID);
            nameText.SafeText(TextTags.Escape(profile.name));
            avatarView.OrNull()?.Setup(profile);
        }
    }
}
