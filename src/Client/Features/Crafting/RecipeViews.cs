/*
 * The cells of the crafting list, for a certain item and for some rune or charm. The two
 * subclasses store their recipe and pass its values to Show in the base class, which draws the
 * cell and decides whether it is locked. A click goes from OnPointerClick through the abstract
 * Select to the subclass's onSelect, with the cell itself as the argument.
 */
using Engine;

namespace Mobu;

/// <summary>A craft in the list of all.</summary>
public abstract class RecipeView : Component, IPointerClick
{
    public Image icon;
    public Label tmpName;
    public SceneObject selected;

    /// <summary>Covers a craft that isn't open yet, and says from when on.</summary>
    public SceneObject locked;
    public Label tmpLock;
    public SceneObject lockScholarIcon;

    /// <summary>
    /// The lock isn't checked here, so listeners hear of clicks on locked crafts too.
    /// </summary>
    public void OnPointerClick(PointerEvent pointer) => Select();

    public void SetSelected(bool isSelected) => selected.SafeActive(isSelected);

    protected abstract void Select();

    protected void Show(string image, string name, int level, System.DateTime unlockAt, bool takesTokens)
    {
        icon.SetSpriteFromMasterAssetDB(image);
        tmpName.SafeText(name);
        var needsLevel = CraftingService.GetLevel() < level;
        // An unlockAt left at its default lies in the past, so such a craft waits for nothing.
        var waits = Time.UtcNow <= unlockAt;
        locked.SafeActive(needsLevel || waits);
        Get<UIGrayScale>()?.SetGrayscaleForce(needsLevel || waits);
        // The level comes first: a craft that needs level 5 and also opens tomorrow names the
        // level to a player at level 3, and the time left only from level 5 on.
        tmpLock.SafeText(needsLevel
            ? I2L.crafting_level.Replace("{x}", level.Format())
            : ExtensionUtils.GetTimeLeft(unlockAt));
        lockScholarIcon.SafeActive(takesTokens && CraftingService.IsScholar);
    }
}

/// <summary>The cell of a craft that makes one certain item.</summary>
public class ItemRecipeView : RecipeView, IItemView
{
    [NotInTemplate] public CraftingItemRecipeInfo recipeInfo;

    public Listeners<ItemRecipeView> onSelect { get; } = new();

    public ItemInfo Item => recipeInfo?.Item();

    public void Setup(CraftingItemRecipeInfo recipe)
    {
        // Has to be set before Show, because Item reads it.
        recipeInfo = recipe;
        Show(Item?.image, Item?.LName(), recipe.craftingLevel, recipe.unlockAt, recipe.IsNFT());
    }

    protected override void Select() => onSelect.Invoke(this);
}

/// <summary>The cell of a craft that makes some rune or charm.</summary>
public class RuneCharmRecipeView : RecipeView, IRecipeView
{
    [NotInTemplate] public RecipeMaterialInfo recipeInfo;

    public Listeners<RuneCharmRecipeView> onSelect { get; } = new();

    public RecipeMaterialInfo Recipe => recipeInfo;

    public void Setup(RecipeMaterialInfo recipe)
    {
        recipeInfo = recipe;
        Show(recipe.image, recipe.LName(), recipe.craftingLevel, recipe.unlockAt, recipe.IsNft());
    }

    protected override void Select() => onSelect.Invoke(this);
}
