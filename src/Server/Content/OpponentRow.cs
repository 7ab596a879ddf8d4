using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>Somebody whom the computer plays. The creatures grow to match those of whoever meets them.</summary>
internal sealed record OpponentRow(string Name, List<OpponentCreature> Creatures);

internal sealed record OpponentCreature(string Name, string Genes);
