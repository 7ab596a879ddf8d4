/*
 * Draws one node of the map as done, open or closed. Show sets picture, ink, scale, price and lock
 * from the node and state it is given, so a view can be used again for another node. Only the node
 * is kept, not the state, so a change of state needs a new call.
 */
using System.Globalization;
using Engine;
using Mobu;

namespace Home.RoguelikePVE;

public enum NodeState { Done, Open, Closed }

/// <summary>A lantern on the way. Only the open one can be pressed.</summary>
public class RoguelikeNodeView : Component
{
    public Label txtName;
    public Image imgIcon;
    public SceneObject imgLocked;
    public SceneObject light;
    public Button button;
    public SceneObject rtStamina;
    public Label txtStamina;

    /// <summary>Where the mark of the open one stands.</summary>
    public Transform rtAnchorTop;

    public float openScale = 1;
    public Sprite done;
    public Sprite open;
    public Sprite closed;
    public Color doneInk;
    public Color openInk;
    public Color closedInk;

    [NotInTemplate] public ChimeraNodeInfo Node { get; private set; }

    public void Show(ChimeraNodeInfo node, NodeState state)
    {
        Node = node;
        Owner.Name = $"Node {node.nodeId}";
        var isOpen = state == NodeState.Open;
        (imgIcon.Sprite, txtName.Color) = state switch
        {
            NodeState.Done => (done, doneInk),
            NodeState.Open => (open, openInk),
            _ => (closed, closedInk),
        };
        // Set in both cases, so that a view which was open before goes back to 1.
        Transform.LocalScale = new(isOpen ? openScale : 1);
        txtName.SafeText(node.nodeId);
        txtStamina.SafeText(node.consumeStamina.ToString(CultureInfo.InvariantCulture));
        // A free node shows no price, nor does one that is done. A closed node that costs 5 still
        // does.
        rtStamina.SafeActive(node.consumeStamina > 0 && state != NodeState.Done);
        imgLocked.SafeActive(state == NodeState.Closed);
        light.SafeActive(isOpen);
        button.Interactable = isOpen;
    }
}
