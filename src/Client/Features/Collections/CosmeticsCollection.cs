using UIManagement;

namespace Mobu;

public class CosmeticsCollection : BaseUIView
{
    public class ViewData
    {
        public string transitionInName = "transition_in";
    }
}
