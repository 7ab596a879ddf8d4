/*
 * Holds the current and the last screen as given, with no check for null.
 */
namespace Mobu;

public class ScreenChangeSignal
{
    public string currentScreen;
    public string lastScreen;

    public ScreenChangeSignal(string currentScreen, string lastScreen)
    {
        this.currentScreen = currentScreen;
        this.lastScreen = lastScreen;
    }
}
