/*
 * Gives the popup typed access to its widgets, each looked up in the ComponentLinker by a fixed
 * number whenever it is read. Numbers and template must therefore change together. Only the pool
 * of badge images is kept, as it has to remember which images are in use.
 */
using Core;
using Engine;

namespace Mobu;

public partial class UserProfilePopup
{
    /// <summary>The widgets of the popup.</summary>
    public class View(ComponentLinker linker)
    {
        private VormPool<Image> _badgePool;

        public ScrollView Scrollview => linker.UnsafeGet<ScrollView>(0);

        public Button BtnEditName => linker.UnsafeGet<Button>(1);

        public Button BtnCopyKavriAddress => linker.UnsafeGet<Button>(2);

        public Button BtnCopyUserId => linker.UnsafeGet<Button>(3);

        public Button BtnCopyMPCAddress => linker.UnsafeGet<Button>(4);

        public Button TabAvatar => linker.UnsafeGet<Button>(5);

        public Button TabBorder => linker.UnsafeGet<Button>(6);

        /// <summary>
        /// The row is hidden when there is no address.
        /// </summary>
        public SceneObject TfKavriAddress => linker.UnsafeGet<SceneObject>(7);

        public Label TextKavriAddress => linker.UnsafeGet<Label>(8);

        /// <summary>
        /// The tooltips are hidden by a scale of zero and shown by growing to 1.
        /// </summary>
        public SceneObject TooltipCopyKavriAddress => linker.UnsafeGet<SceneObject>(9);

        /// <summary>
        /// Appears only when the configuration shows several addresses and the player has an MPC
        /// address.
        /// </summary>
        public SceneObject TfMPCAddress => linker.UnsafeGet<SceneObject>(10);

        public Label TextMPCAddress => linker.UnsafeGet<Label>(11);

        public SceneObject TooltipCopyMPCAddress => linker.UnsafeGet<SceneObject>(12);

        public SceneObject TooltipCopyUserId => linker.UnsafeGet<SceneObject>(13);

        public Label TextUserId => linker.UnsafeGet<Label>(14);

        public Image ImgProfileAvatar => linker.UnsafeGet<Image>(15);

        public Image ImgProfileBorder => linker.UnsafeGet<Image>(16);

        /// <summary>
        /// Shown only to guests, who have no account linked yet.
        /// </summary>
        public SceneObject TfLinkAccount => linker.UnsafeGet<SceneObject>(17);

        public Button BtnLinkAccount => linker.UnsafeGet<Button>(18);

        public Label TextProfileName => linker.UnsafeGet<Label>(19);

        public Label TextBadge => linker.UnsafeGet<Label>(20);

        public Button BtnBadgeInfo => linker.UnsafeGet<Button>(21);

        public ScrollRect ScrollViewBadge => linker.UnsafeGet<ScrollRect>(22);

        public Image PrefabBadge => linker.UnsafeGet<Image>(23);

        public SceneObject TfBadgeGroup => linker.UnsafeGet<SceneObject>(24);

        /// <summary>
        /// Made at the first use, when the prefab is needed. Each new image is a copy of
        /// PrefabBadge placed in the content of the badge list.
        /// </summary>
        public VormPool<Image> BadgePool => _badgePool ??= new(() => PrefabBadge.Owner.Copy(ScrollViewBadge.Content.Owner).Get<Image>());
    }
}
