using Engine;

namespace Mobu;

/// <summary>The cell of a craft that makes one certain item.</summary>
public partial class ItemRecipeView : Component
{
    public IItemRef recipeInfo;
}

/// <summary>The cell of a craft that makes some rune or charm.</summary>
public partial class RuneCharmRecipeView : Component
{
    public RecipeMaterialInfo recipeInfo;
}
