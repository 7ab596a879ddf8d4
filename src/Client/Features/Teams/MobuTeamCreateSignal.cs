/*
 * Carries the members of a team just saved, new or changed.
 */
using System.Collections.Generic;

namespace Mobu;

public class MobuTeamCreateSignal
{
    public List<TeamMemberData> mobus;
}
