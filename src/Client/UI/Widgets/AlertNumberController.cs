using Engine;

namespace Mobu;

/// <summary>A round badge with a number; who shows it writes the number.</summary>
public class AlertNumberController : Component
{
    [NotInTemplate] public Graphic bgImage { get; set; }

    [NotInTemplate] public Label numberText { get; set; }

    protected override void Created()
    {
        bgImage = Get<Graphic>();
        numberText = UIHelper.SafeFindComponent<Label>(Transform, "Text");
    }
}
