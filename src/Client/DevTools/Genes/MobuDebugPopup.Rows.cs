/*
 * Gives the popup named access to the widgets of its template and a picker that can be awaited.
 * The views hold no state but their linker: each property looks its widget up by number, so the
 * numbers must follow the order in the template. SimplePicker turns a click into the result of a
 * task, which the popup awaits before it changes a trait.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Core.UIScrollView;
using Engine;

namespace Mobu;

public partial class MobuDebugPopup
{
    /// <summary>
    /// MakeRows creates one row for each value, in this order.
    /// </summary>
    public enum BodyInfoType
    {
        Class,
        Shape,
        Skin,
        Contribution,
    }

    /// <summary>The widgets by their places in the template.</summary>
    public sealed class LinkerView(ComponentLinker linker)
    {
        public Button BtnClose => linker.UnsafeGet<Button>(0);

        public PexilRenderer Pexil => linker.UnsafeGet<PexilRenderer>(1);

        public InputField InputGenes => linker.UnsafeGet<InputField>(2);

        public InputField InputMobuId => linker.UnsafeGet<InputField>(3);

        /// <summary>
        /// This and CompPart are templates: MakeRows copies them for each row and then hides them.
        /// </summary>
        public ComponentLinker CompBody => linker.UnsafeGet<ComponentLinker>(4);

        public ComponentLinker CompPart => linker.UnsafeGet<ComponentLinker>(5);

        public Button BtnCreateMobu => linker.UnsafeGet<Button>(6);

        public Button BtnRandom => linker.UnsafeGet<Button>(7);

        public ComponentLinker Picker => linker.UnsafeGet<ComponentLinker>(8);

        public Button BtnViewMobuInfo => linker.UnsafeGet<Button>(9);
    }

    /// <summary>A trait of the body.</summary>
    public sealed class BodyView(ComponentLinker linker)
    {
        public Label TextTitle => linker.UnsafeGet<Label>(0);

        public Button Button => linker.UnsafeGet<Button>(1);

        public Label TextValue => linker.UnsafeGet<Label>(2);
    }

    /// <summary>A part of the body, with its skin.</summary>
    public sealed class PartView(ComponentLinker linker)
    {
        public Label TextTitle => linker.UnsafeGet<Label>(0);

        public Button ButtonPart => linker.UnsafeGet<Button>(1);

        public Label TextPart => linker.UnsafeGet<Label>(2);

        public Button ButtonSkin => linker.UnsafeGet<Button>(3);

        public Label TextSkin => linker.UnsafeGet<Label>(4);
    }

    /// <summary>A list from which one value is picked.</summary>
    public sealed class SimplePicker
    {
        private const string CellType = "cell";

        private readonly SceneObject root;
        private readonly ScrollView list;
        /// <summary>
        /// Cells find their label and value here by index, so it must be the same list that the
        /// view has as its source.
        /// </summary>
        private List<KeyValuePair<int, string>> shown = [];
        private TaskCompletionSource<int> choice;

        public SimplePicker(ComponentLinker linker)
        {
            (root, list) = (linker.UnsafeGet<SceneObject>(0), linker.UnsafeGet<ScrollView>(1));
            root.Active = false;
            list.FuncItemType = _ => CellType;
            list.ActionItemDisplay = item => item.Owner.GetBelow<Label>().SafeText(shown[item.Index].Value);
            list.ActionItemSelection = item =>
            {
                root.Active = false;
                // The code that awaits the choice may run within this call, so the list is hidden
                // before it. Try lets a second selection pass without an exception.
                choice.TrySetResult(shown[item.Index].Key);
            };
        }

        /// <param name="labels">By value.</param>
        public Task<int> Show(Dictionary<int, string> labels)
        {
            // Sorted by value, as a dictionary promises no order. The result is the key and not
            // the row: among the shapes 0, 1, 2, 3, 256 the fifth row has index 4 and yields 256.
            shown = [.. labels.OrderBy(label => label.Key)];
            // Each showing has its own task, since a task can be completed only once.
            choice = new();
            list.DataSource = shown;
            root.Active = true;
            list.Rebuild(RebuildType.All);
            return choice.Task;
        }
    }
}
