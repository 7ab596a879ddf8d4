/*
 * Fills three kinds of selection toggle with a choice and keeps that choice in a property, so that
 * it can be read back from the toggle itself. Each setup method sets isOn before it calls the
 * inherited UpdateVisual.
 */
using Engine;

namespace Mobu;

/// <summary>Lets the player choose a class of creatures.</summary>
public class ClassCheckbox : MyToggle
{
    public Image classImg;
    public Label classTxt;

    public MobuClass Class { get; private set; } = MobuClass.None;

    public void Setup(MobuClass theMobuClass, bool isTurnOn)
    {
        Class = theMobuClass;
        classImg.SafeSprite(MasterAssetDB.GetSprite($"class/{theMobuClass}.png"));
        var term = "class_" + theMobuClass.ToString().ToLowerInvariant();
        // None has a text of its own, so the key "class_none" is built but not looked up.
        classTxt.SafeText(theMobuClass == MobuClass.None ? I2L.neutral : I2L.SafeGet(term, term));
        isOn = isTurnOn;
        UpdateVisual();
    }
}

/// <summary>Lets the player choose a rarity.</summary>
public class RarityCheckbox : MyToggle
{
    public Image rarityImg;
    public Label rarityTxt;

    public string Rarity { get; private set; }

    public void Setup(string theRarity, bool isTurnOn)
    {
        Rarity = theRarity;
        rarityImg.SafeSprite(MasterAssetDB.GetSprite($"rarity/{theRarity}.png"));
        // Only the text key is put into lower case; the sprite path keeps the spelling it was
        // given. "Rare" leads to "rarity/Rare.png" and to "rarity_rare".
        var term = "rarity_" + theRarity.ToLowerInvariant();
        rarityTxt.SafeText(I2L.SafeGet(term, term));
        isOn = isTurnOn;
        UpdateVisual();
    }
}

/// <summary>Lets the player choose anything else.</summary>
public class CommonCheckbox : MyToggle
{
    public Image icon;
    public Label txt;

    public object Data { get; private set; }

    public void SetInfo(object data, string txtDisplay, bool isTurnOn)
    {
        Data = data;
        isOn = isTurnOn;
        txt.SafeText(txtDisplay);
        UpdateVisual();
    }
}
