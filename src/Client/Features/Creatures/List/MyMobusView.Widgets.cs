/*
 * Gives the creature screen its widgets under names, so that only this class knows their places in
 * the linker. All of them are looked up at once when the object is made, which MyMobusView does on
 * the first use of View. Number and type must agree with the template: whoever moves an entry
 * there has to change the number here.
 */
using Core;
using Engine;

namespace Mobu;

public partial class MyMobusView
{
    /// <summary>By their places in the template.</summary>
    private sealed class Widgets(ComponentLinker linker)
    {
        public Button BtnClose { get; } = linker.UnsafeGet<Button>(0);

        public Button BtnFilter { get; } = linker.UnsafeGet<Button>(1);

        public SceneObject ImgFilterNoti { get; } = linker.UnsafeGet<SceneObject>(2);

        public Button BtnFilterUpgrade { get; } = linker.UnsafeGet<Button>(3);

        public Label TextFilterUpgrade { get; } = linker.UnsafeGet<Label>(4);

        public Graphic ImgFilterUpgrade { get; } = linker.UnsafeGet<Graphic>(5);

        public Button BtnGuide { get; } = linker.UnsafeGet<Button>(6);

        public Button BtnToggleView { get; } = linker.UnsafeGet<Button>(7);

        public Image ImgToggleIcon { get; } = linker.UnsafeGet<Image>(8);

        public Button BtnSync { get; } = linker.UnsafeGet<Button>(9);

        public InputField InputSearch { get; } = linker.UnsafeGet<InputField>(10);

        public Label TextInfo { get; } = linker.UnsafeGet<Label>(11);

        /// <summary>
        /// This list and the next show the same filter in two forms; MyMobusView switches one on
        /// and the other off.
        /// </summary>
        public ScrollView ScrollViewCompact { get; } = linker.UnsafeGet<ScrollView>(12);

        public ScrollView ScrollViewDetail { get; } = linker.UnsafeGet<ScrollView>(13);

        public SceneObject TitleCollection { get; } = linker.UnsafeGet<SceneObject>(14);

        public SceneObject TitleSelection { get; } = linker.UnsafeGet<SceneObject>(15);

        public SceneObject JugglingWarning { get; } = linker.UnsafeGet<SceneObject>(16);

        public Label TxtJugglingWarning { get; } = linker.UnsafeGet<Label>(17);

        public Button BtnHideWarning { get; } = linker.UnsafeGet<Button>(18);
    }
}
