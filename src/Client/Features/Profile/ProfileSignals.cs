namespace Mobu;

// What they tell through the signal hub. A signal without fields says all by its name.

public class ChangeAvatarSignal;

public class ChangeBorderSignal;
