using System.Linq;
using Engine;

namespace Mobu;

/// <summary>A tab for one class of creatures, or for all, that knows its class by name.</summary>
public class ClassToggle : Component
{
    public const string All = "All";

    public Label classTxt;
    public Image classImg;
    public Label notiTxt;
    public Toggle toggle;
    public SceneObject notiGO;

    private string className;

    public MobuClass mobuClass { get; private set; } = MobuClass.None;

    public bool isAllClasses => className == All;

    /// <summary>The class of that name; none for "All" and for unknown names.</summary>
    public static MobuClass GetMobuClass(string className) =>
        GameDefines.MobuClasses.Where(mobuClass => mobuClass.ToString() == className).Append(MobuClass.None).First();

    public void Setup(string name, int totalNoti)
    {
        className = name;
        mobuClass = GetMobuClass(name);
        UpdateNameText();
        ShowCount(totalNoti, totalNoti > 0);
        classImg.SafeSprite(MasterAssetDB.GetSprite($"class/{name}.png"));
        toggle.Changed.Remove(OnToggleChanged);
        toggle.Changed.Add(OnToggleChanged);
    }

    public string GetName() => className switch
    {
        All => I2L.all,
        nameof(MobuClass.None) => I2L.neutral,
        _ => I2L.SafeGet("class_" + className.ToLowerInvariant()),
    };

    public void UpdateNameText() => classTxt.SafeText(GetName());

    public void SetupNoti(int totalNoti) => ShowCount(totalNoti, totalNoti > 0 && Owner.Active);

    /// <summary>The chosen tab can't be switched off by itself.</summary>
    public void OnToggleChanged(bool isOn) => toggle.SafeInteractable(!isOn);

    private void ShowCount(int count, bool isShown)
    {
        notiGO.SafeActive(isShown);
        notiTxt.SafeText($"{count}");
    }
}
