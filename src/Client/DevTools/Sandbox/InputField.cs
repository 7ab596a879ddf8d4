using Engine;

namespace Mobu.Sandbox;

/// <summary>A row of a form: its name, and either a text or a choice.</summary>
public class InputField : Component
{
    public Label label;
    public Engine.InputField input;
    public MassSelection selection;
}
