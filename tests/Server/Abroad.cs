using System.Globalization;
using System.Runtime.CompilerServices;

namespace Mobu.Tests;

/// <summary>
/// The server's tests run where years, signs and separators are others, so that what is written for machines
/// and not for people shows itself.
/// </summary>
internal static class Abroad
{
    [ModuleInitializer]
    internal static void Travel() => CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("ar-SA");
}
