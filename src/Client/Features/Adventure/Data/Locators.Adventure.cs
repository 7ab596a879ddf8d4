/*
 * Gives the client its shared RoguelikeData through the generic locator.
 */
using Core;
using Home.RoguelikePVE;

namespace Mobu;

public static partial class Locators
{
    public static RoguelikeData RoguelikeData => Locator<RoguelikeData>.Instance;
}
