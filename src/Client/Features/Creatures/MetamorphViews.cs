using UIManagement;

namespace Mobu;

/// <summary>All that metamorphosis can do with one creature.</summary>
public partial class MetamorphDetailView : BaseUIView
{
    public class ViewData
    {
        public MobuData mobuData;
    }
}
