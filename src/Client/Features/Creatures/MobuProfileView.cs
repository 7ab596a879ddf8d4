using System.Collections.Generic;
using UIManagement;

namespace Mobu;

/// <summary>All about one creature.</summary>
public partial class MobuProfileView : BaseUIView
{
    public class ViewData
    {
        public MobuData mobuData;

        /// <summary>Those that the player can leaf through.</summary>
        public List<MobuData> totalMobus = [];
    }
}
