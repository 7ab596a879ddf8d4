/*
 * Offers two switches of the shared CheatConfig on a console page; a change is written to the
 * instance and saved at once.
 */
namespace Mobu;

public class DeveloperSwitches : ConsolePage
{
    public override string Title => "Developer Switches";

    public override void Build(ConsoleRows rows, LogConsole console)
    {
        var config = CheatConfig.instance;
        // The title is the field's name, so renaming the field renames the row.
        rows.AddSwitch(nameof(config.sandboxUI), config.sandboxUI, isOn =>
        {
            config.sandboxUI = isOn;
            CheatConfig.Save();
        });
        rows.AddSwitch(nameof(config.debugUI), config.debugUI, isOn =>
        {
            config.debugUI = isOn;
            CheatConfig.Save();
        });
    }
}
