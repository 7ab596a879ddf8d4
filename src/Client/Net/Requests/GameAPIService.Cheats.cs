using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

namespace Mobu;

// For developers.
public partial class GameAPIService
{
    public class CheatMobuResponse
    {
        public List<MobuData> mobus = [];
    }

    public class MobuGenesResponse
    {
        public Found data = new();

        public class Found
        {
            public Genes mobu;
        }

        public class Genes
        {
            public string newGenes;
        }
    }

    /// <summary>Gives the player a creature.</summary>
    /// <param name="insteadOf">One of his creatures that goes for it.</param>
    /// <returns>Null when the server allows none.</returns>
    public async Task<MobuData> CreateMobu(string genes, long? insteadOf = null)
    {
        var path = $"/rpc/users/{System.Uri.EscapeDataString(GameServerAPI.LoginState.userID)}/cheats/mobus";
        var request = Post("CheatMobu", path).AuthBearer().Changes(Belongings.Creatures).SetBody(new { genes = new[] { genes }, insteadOf });
        return (await Send<CheatMobuResponse>(request, showError: false)).parsedData?.mobus?.FirstOrDefault();
    }

    /// <summary>The gene of anybody's creature of the chain.</summary>
    /// <returns>Empty when there is no such creature; null when nobody answers.</returns>
    public async Task<string> GetMobuGenes(int id)
    {
        var request = CreateRawRequest("GetMobuGenes", HttpConstants.Current.graphQLUrl).SetMethod(Core.RequestMethod.Post)
            .SetBody(new { query = $"{{ mobu (mobuId: \"{id}\") {{ id, genes, newGenes}}}}" });
        var answer = await Send<MobuGenesResponse>(request, showError: false);
        return answer.parsedData == null ? null : answer.parsedData.data?.mobu?.newGenes ?? "";
    }
}
