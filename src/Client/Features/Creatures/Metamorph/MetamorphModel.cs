/*
 * Keeps the two possible changes of one creature side by side and sends the active one to the game
 * server. MorphData points at PartData or BodyData, and the request is built from whichever it is.
 * Setup and a value for MorphData must come before RequestAsync, which picks the call, lets Fill
 * add the common fields and may then take off runes and charms.
 */
using System.Threading.Tasks;

namespace Mobu;

public partial class MetamorphDetailView
{
    /// <summary>One part may change, or the whole body. What is chosen for the other stays.</summary>
    public class Model
    {
        public readonly MorphPartData PartData = new();
        public readonly MorphBodyData BodyData = new();
        public MorphData MorphData;

        /// <summary>A ticket pays, and it always works.</summary>
        public bool UseTicket;

        public MobuData Mobu => MorphData.Mobu;

        /// <summary>
        /// Compares references, so MorphData must be one of the two objects above and not a copy.
        /// </summary>
        public bool IsBody => MorphData == BodyData;

        public void Setup(MobuData mobu)
        {
            BodyData.Refresh(mobu);
            PartData.Refresh(mobu);
        }

        /// <returns>Null when the request failed, which the player was told.</returns>
        public async Task<(GameAPIService.BaseMorphResponse response, RequestError error)> RequestAsync()
        {
            var api = Locators.GameAPIService;
            GameAPIService.BaseMorphResponse response;
            RequestError error;
            if (IsBody)
            {
                var result = await api.MorphBody(Fill(new GameAPIService.MorphBodyRequest { toClass = BodyData.ToClass }));
                (response, error) = (result.parsedData, result.error);
            }
            else
            {
                var result = await api.MorphPart(Fill(new GameAPIService.MorphPartRequest { toPart = PartData.ToPart }));
                (response, error) = (result.parsedData, result.error);
            }
            // What it wore may not fit any more.
            if (response?.success == true && HttpConstants.Current.metamorph.unequipRuneCharmAfterMorph)
            {
                await api.UnequipAllRuneCharm(Mobu);
            }
            // A change that was tried and did not succeed still has a response, so its error is
            // null; the error is passed on just when nothing was parsed.
            return (response, response == null ? error : null);
        }

        public Task RequestMorphPermission() => HttpConstants.Current.common.enableMorphOption
            ? Locators.GameAPIService.GetDelegateeMobuMorphPermission([Mobu])
            : Task.CompletedTask;

        private T Fill<T>(T request)
            where T : GameAPIService.BaseMorphRequest
        {
            (request.mobuData, request.isReverting) = (Mobu, MorphData.IsReverting);
            // Sends the points added to the base rate, not the total: with a base of 50 and a Rate
            // of 60 it is 10.
            request.assuranceRate = MorphData.IsReverting ? 0 : MorphData.AssuranceRate;
            request.morphTicket = UseTicket ? MorphData.MorphTicket : "";
            return request;
        }
    }
}
